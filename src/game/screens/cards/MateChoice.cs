/*
 * Opens a popup with the current mate in the top row and a button for each candidate below. Every
 * row measures its fighter's gun and the mate's, and colours the numbers by the difference.
 * Clicking a candidate goes through Take, which swaps the two in the roster, closes the popup and
 * tells the caller.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Shows who can come along instead of a squad-mate, and how their guns compare.</summary>
public sealed class MateChoice : GameScreen
{
    private const float Width = 960, RowHeight = 104, FaceSize = 76, NumberWidth = 116;

    private Skill _mate = null!;
    private List<Skill> _others = [];
    /// <summary>
    /// Invoked only by Take, so closing the popup without a choice leaves the caller uninformed.
    /// </summary>
    private Action? _replaced;

    /// <param name="others">Those who can come instead.</param>
    public static void Show(Skill mate, List<Skill> others, Action replaced) =>
        Open<MateChoice>(order: 40, popup => (popup._mate, popup._others, popup._replaced) = (mate, others, replaced));

    public override void Close() => SceneObject.Destroy(sceneObject);

    protected override void Lay(SceneObject canvas) =>
        canvas.AddPopup(string.Format(Localizer.text("MATE_INSTEAD"), _mate.GetName()), Width, panel =>
    {
        // The mate's row is a plain box, since choosing him would change nothing. Compared with
        // himself, his numbers stay neutral.
        AddRow(panel.AddBox(Place.AlongTop(0, RowHeight), Look.Tile).sceneObject, _mate);
        foreach (var other in _others)
            AddRow(panel.AddButton("", ButtonKind.Ordinary, Place.AlongTop(0, RowHeight), () => Take(other)).sceneObject, other);
        panel.AddParagraph(Localizer.text("MATE_STRENGTH"), Lettering.Body);
    }, Close, gap: 12);

    /// <summary>Adds a fighter's face, and what his gun does. Colours tell where it is better or worse than that of the mate.</summary>
    private void AddRow(SceneObject row, Skill who) => row.AddLine(Place.Fill(14, 0, 20, ButtonFace.Sill), 16, line =>
    {
        line.AddPortrait(Pictures.Of(who), Place.Left(0, 0, FaceSize, FaceSize));
        line.AddNamed(who.GetName(), SquadLine.TellGun(who), noteLettering: Lettering.Small);
        var (gun, usual) = (Roster.MeasureGun(who), Roster.MeasureGun(_mate));
        // Both values are rounded before they are compared, so that the colour agrees with the
        // numbers shown: 10.4 against 9.6 damage reads as 10 for both and stays neutral. Range
        // keeps one decimal.
        AddNumber(line, Icons.Bolt, SkillUpgradeType.WeaponDamage, MathF.Round(gun.damage), MathF.Round(usual.damage));
        AddNumber(line, Icons.Aim, SkillUpgradeType.WeaponRange, MathF.Round(gun.range, 1), MathF.Round(usual.range, 1));
    });

    private static void AddNumber(SceneObject line, IconSet icon, SkillUpgradeType type, float value, float usual)
    {
        line.AddIcon(icon.line, 32, Look.Soft);
        line.AddText(SkillUpgradeStatsHandler.Write(type, value, withSign: false), Lettering.Label,
            color: value > usual ? Look.Mint : value < usual ? Look.Brick : Look.Bone).WithWidth(NumberWidth);
    }

    private void Take(Skill other)
    {
        // The swap comes first, so that the callback already finds the new mate in the roster.
        Roster.Replace(_mate, other);
        Close();
        _replaced?.Invoke();
    }
}
