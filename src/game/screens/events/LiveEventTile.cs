/*
 * Fills an event tile with the player's best score, or with what is still missing to enter, and
 * the key to be won. Lay creates the empty texts and the icon, and SetTournament fills them, so it
 * has to come after Lay and be called again when the data changes.
 */
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>One of the week's tournaments: the player's best run, and the key that it gives.</summary>
public sealed class LiveEventTile : EventTile
{
    /// <summary>Called when the player starts the event from its popup.</summary>
    public Action? played;

    private Text _best = null!, _double = null!;
    private Image _key = null!;

    protected override float width => 304;
    protected override float height => 116;
    protected override bool isLocked => missing.Length > 0;

    /// <summary>
    /// Without a tournament nothing counts as missing, so isLocked can be read before
    /// SetTournament.
    /// </summary>
    public string missing => tournament == null ? "" : EventTexts.TellMissing(tournament.tournamentRequirement);

    public void SetTournament(Tournament shown)
    {
        // Assigned first, because missing reads this field further down.
        tournament = shown;
        Show(shown.gameMode, EventTexts.NameOf(shown.gameMode));
        int best = GameData.Instance.getTournamentHighScore(shown.tournamentId);
        // A missing requirement takes precedence over the score, and a best below 1 counts as not
        // played.
        _best.text = missing is { Length: > 0 } lack ? lack : best < 1 ? Localizer.text("EVENT_NOT_PLAYED")
            : string.Format(Localizer.text("EVENT_BEST"), EventTexts.Write(shown.gameMode, best));
        _double.text = EventCalendar.GivesDoubleKeys(shown.gameMode) ? "×2" : "";
        _key.sprite = PriceButtons.IconOf(shown.keyKind).solid;
    }

    protected override void Lay(SceneObject house)
    {
        var line = house.AddLine(Place.Fill(20, PanelFace.LowRoof, 12, 0), 8);
        _best = line.AddText("", Note, color: Look.Soft).Grow();
        _double = line.AddText("", Lettering.StrongSmall);
        // The silver key only fills the place until SetTournament sets the sprite for the
        // tournament's key.
        _key = line.AddIcon(Icons.SilverKey.solid, 42);
    }
}
