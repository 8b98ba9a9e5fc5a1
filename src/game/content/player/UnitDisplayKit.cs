/*
 * Builds the layouts of the displays that hang over units. Health and Duration are templates whose
 * callbacks create the boxes and hand references to them to the element on the same unit, so the
 * element can later move fills and switch parts on. Word does the same for a small tag with text.
 * Provide must run for a level before its displays are used, since it gives the level both the
 * canvas and the templates.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;

namespace Grimsquad.Content;

/// <summary>Health bars and timers above units in a mission.</summary>
internal static class UnitDisplayKit
{
    /// <summary>
    /// Edge is the dark border around a fill, so each frame is 2 * Edge larger than its fill: 64 by
    /// 9 becomes 70 by 15.
    /// </summary>
    private const float Width = 64, Height = 9, Edge = 3, TimeHeight = 6;

    /// <summary>A health bar for hurt units, with a thin bar below it for the remaining time of gear.</summary>
    public static readonly Template Health = new("Unit display", unit =>
    {
        var element = unit.Add<HealthBarElement>(added => added.offsetY = 118);
        element.rectTransform.SetWidth(Width + 2 * Edge);
        element.healthBase = unit.AddRect("Health", Place.Center(0, 0, Width + 2 * Edge, Height + 2 * Edge), bar =>
        {
            bar.Add<Image>(back =>
            {
                back.color = Look.Night.WithAlpha(0.9f);
                back.radius = 4;
                back.takesPointer = false;
            });
            element.healthFill = bar.AddRect<Image>("Fill", Place.Center(0, 0, Width, Height), fill =>
            {
                fill.color = Look.Brick;
                fill.radius = 2;
                fill.takesPointer = false;
            });
            // Both signs take the same place and start hidden; the element holds them to show them
            // when needed.
            element.shieldSign = AddSign(Icons.Shield, Look.Sky);
            element.helpSign = AddSign(Icons.Healing, Look.Lamp);

            SceneObject AddSign(IconSet icon, Color color)
            {
                // The centre lies at -32 - 17 = -49, so a sign 28 wide ends at -35, just where the
                // 70 wide frame begins.
                var sign = bar.AddSeal(icon, Place.Center(-Width / 2 - 17, 0, 28, 28), color);
                sign.SetActive(false);
                return sign;
            }
        });
        // The centre is at -(9 + 6) / 2 - 3 = -10.5. The time frame thus reaches from -16.5 to
        // -4.5 and overlaps the health frame, which ends at -7.5, by one Edge. The two fills stay
        // 3 apart, with a single border between them.
        element.timerBase = unit.AddRect("Time",
            Place.Center(0, -(Height + TimeHeight) / 2 - Edge, Width + 2 * Edge, TimeHeight + 2 * Edge), bar =>
            {
                bar.SetActive(false);
                bar.Add<Image>(static back =>
                {
                    back.color = Look.Night.WithAlpha(0.9f);
                    back.radius = 4;
                    back.takesPointer = false;
                });
                element.timerFill = bar.AddRect<Image>("Fill", Place.Center(0, 0, Width, TimeHeight), static fill =>
                {
                    fill.color = Look.Lamp;
                    fill.radius = 2;
                    fill.takesPointer = false;
                });
            });
    });

    /// <summary>A bar that shows how long somebody stays frozen.</summary>
    public static readonly Template Duration = new("Duration", unit =>
    {
        var element = unit.Add<DurationElement>(static time => time.OffsetY = 135); // above the head, not in front of the chest
        unit.AddBox(Place.Center(0, 0, Width + 2 * Edge, Height + 2 * Edge), Look.Night.WithAlpha(0.9f), 4).takesPointer = false;
        element.TimerFill = unit.AddBox(Place.Center(0, 0, Width, Height), Look.Sky, 2);
        // The plate starts with no width and its text empty; the element receives both.
        var plate = unit.AddRect("Word", Place.Center(0, 28, 0, 36));
        plate.Add<Image>(static back => (back.color, back.radius, back.takesPointer) = (Look.Plate, 8, false));
        (element.plate, element.word) = ((RectTransform)plate.transform, plate.AddText("", Lettering.StrongBody, Place.Center(0, 0)));
    });

    private static readonly Template Word = new("Word", static tag =>
    {
        tag.Add<Image>(static back => (back.color, back.radius, back.takesPointer) = (Look.Plate, 8, false));
        tag.Add<WordTag>(shown => (shown.word, shown.group) = (tag.AddText("", Lettering.Tag, Place.Center(0, 0)), tag.Add<Group>()))
            .rectTransform.SetHeight(28);
    });

    /// <summary>Gives the level these displays, on a canvas below all others.</summary>
    public static void Provide(LevelController level)
    {
        // The canvas takes no focus and has the lowest display order, so other canvases are drawn
        // over the bars.
        var displays = level.displays;
        displays.canvas =
            Canvas.Create("Unit displays", static canvas => canvas.Get<Canvas>()!.takesFocus = false, order: LevelController.LowestDisplay);
        (displays.healthBar, displays.duration, displays.nameTag) = (Health, Duration, Word);
    }
}
