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

    public string missing => tournament == null ? "" : EventTexts.TellMissing(tournament.tournamentRequirement);

    public void SetTournament(Tournament shown)
    {
        tournament = shown;
        Show(shown.gameMode, EventTexts.NameOf(shown.gameMode));
        int best = GameData.Instance.getTournamentHighScore(shown.tournamentId);
        _best.text = missing is { Length: > 0 } lack ? lack : best < 1 ? EventTexts.WriteWaves(shown.gameMode)
            ?? Localizer.text("EVENT_NOT_PLAYED")
            : string.Format(Localizer.text("EVENT_BEST"), EventTexts.Write(shown.gameMode, best));
        _double.text = EventCalendar.GivesDoubleKeys(shown.gameMode) ? "×2" : "";
        Fit(_best, Note.size, width - (_double.text == "" ? 82 : 116));
        _key.sprite = PriceButtons.SignOf(shown.keyKind).solid;
    }

    protected override void Lay(SceneObject house)
    {
        _best = house.AddText("", Note, Place.TopLeft(20, 86), Look.Soft);
        _double = house.AddText("", Lettering.StrongSmall, Place.TopRight(62, 86));
        _key = house.AddIcon(Icons.SilverKey.solid, Place.TopRight(12, 65, 42, 42));
    }
}
