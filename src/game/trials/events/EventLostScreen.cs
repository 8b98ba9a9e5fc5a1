/*
 * Draws the report of a lost stage in a column on the left, over a shade that fades to the right
 * so that the fight stays visible there. Lay sets the headline, the buttons and the notes, and
 * AddScore fills the plate between them. The figures are written out and depend on each other:
 * nine short is 80 less 71, and the tickets stand both at the top and in the last line.
 */
using Grimsquad.Screens;

namespace Grimsquad.Trials;

/// <summary>How near one came to a stage's goal, and what is left to try.</summary>
internal sealed class EventLostScreen : GameScreen
{
    private const float Width = 752;

    protected override void Lay(SceneObject canvas)
    {
        canvas.AddRect<Image>("Shade", Place.Fill(), static shade => (shade.color, shade.endColor, shade.isSideways) = (Look.Night.WithAlpha(0.94f), Look.Night.WithAlpha(0.1f), true));
        canvas.AddAmount(Icons.Ticket, "2", Place.TopRight(32, 36));
        canvas.AddRect("Failure", Place.Left(136, 0, Width, 864), static column =>
        {
            column.AddText("Nine short", Lettering.Screen.At(88), Place.TopLeft(0, 56));
            column.AddText("They leave the table unimpressed.", Lettering.Label with { weight = FontWeight.Medium }, Place.TopLeft(4, 140), Look.Soft);
            AddScore(column.AddBox(Place.TopLeft(0, 200, Width, 262), Look.Wall, 12).sceneObject);
            // Ends at 520 + 128 = 648, 16 above the next button. Its price is one of the two
            // tickets shown.
            column.AddButton("Try again", ButtonKind.Main, Place.TopLeft(0, 520, Width, 128), null, static face => face.size = 40).WithPrice(Icons.Ticket, "1").WithKey(Key.Enter, PadButton.South);
            column.AddButton("To the events", ButtonKind.Ordinary, Place.TopLeft(0, 664, Width, 88)).WithKey(Key.Escape, PadButton.East);
            column.AddText("You have 2 tickets. The stage waits until 30 December.", Lettering.Body, Place.TopLeft(4, 788), Look.Soft);
        });
    }

    /// <summary>
    /// Places count from the plate's corner, not from the column's.
    /// </summary>
    private static void AddScore(SceneObject plate)
    {
        plate.AddText("Parcels home, stage 2", Lettering.Label, Place.TopLeft(32, 44));
        plate.AddTag("Your best so far", Place.TopRight(32, 28), Look.Lamp, 18);
        plate.AddText("71", Lettering.Screen, Place.TopLeft(30, 108));
        plate.AddText("of 80 infected", Lettering.Body, Place.TopLeft(116, 116), Look.Soft);
        plate.AddText("64 before", Lettering.Body, Place.TopRight(32, 116), Look.Soft);
        // The f keeps this from being a division of whole numbers, which would give 0 and an empty
        // bar. It yields 0.8875.
        plate.AddBar(71 / 80f, Look.Lamp, Place.AlongTop(152, 28, 32, 32));
        plate.AddText("You keep", Lettering.Body, Place.TopLeft(32, 222), Look.Soft);
        plate.AddSigned(Icons.Experience.solid, "+410", Lettering.Label, Place.TopRight(32, 222));
    }
}
