/*
 * Builds a popup from a text with an optional picture, the reward tiles and a button, and returns
 * both popup and button to the caller.
 */
using Grimsquad.Progression;

namespace Grimsquad.Screens;

internal static class RewardPopups
{
    /// <summary>Adds a popup with a text, rewards, and the button that takes them.</summary>
    /// <param name="addPicture">Adds a picture before the text.</param>
    public static (Popup popup, DisableableButton take) AddRewardPopup(this SceneObject canvas, string title, string about,
        IReadOnlyCollection<PlayerReward> rewards, Action take, Action? close = null, Action<SceneObject>? addPicture = null)
    {
        // Assigned inside the panel callback, so the returned button is set only if AddPopup runs
        // that callback before it returns.
        DisableableButton button = null!;
        // Three rewards need 692 + 64 = 756 and get the minimum of 760, while four need 928 + 64 =
        // 992.
        var popup = canvas.AddPopup(title, Math.Max(760, 64 + RewardTile.WidthOf(rewards.Count)), panel =>
        {
            panel.AddLine(Place.AlongTop(0, 0), 20, line =>
            {
                addPicture?.Invoke(line);
                line.AddColumn(Place.Left(0, 0), 0, text => text.AddParagraph(about, Lettering.Body)).Grow();
            });
            RewardTile.AddAll(panel, [.. rewards.Select(RewardTile.Of)]);
            button = panel.AddButton(Localizer.text("TAKE"), ButtonKind.Main, Place.AlongTop(0, 96), take, static face => face.size = 32)
                .WithKey(Key.Enter, PadButton.South);
        }, close);
        return (popup, button);
    }
}
