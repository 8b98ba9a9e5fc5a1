/*
 * Puts up a plain menu: Build starts the music and opens the screen, and Lay fills its canvas.
 * Progress and the next mission are read once during Lay, so the texts don't follow later changes.
 * Back does nothing here, which leaves quitting to the button.
 */
using Grimsquad.Content;
using Grimsquad.Content.Sounds;
using Grimsquad.Presentation;

namespace Grimsquad.Screens;

/// <summary>The menu: on to the next mission, or out.</summary>
public sealed class MainMenuScreen : GameScreen
{
    public static void Build()
    {
        // Without a player, neither the music nor the screen is created.
        if (!StartScenes.HasPlayer())
            return;
        GameData.Instance.FadeInGlobalVolume(); // a mission may have been left while it was paused
        _ = new SceneObject("Music", static music => music.Add<PlayMusic>(evening => (evening.music, evening.fadeIn) = (Music.Menu, true)));
        Open<MainMenuScreen>(order: 0);
    }

    /// <summary>There is nothing behind the menu.</summary>
    public override void Back() { }

    protected override void Lay(SceneObject canvas)
    {
        var game = GameData.Instance;
        // The highest completed level counts from 0 and missions from 1: 0 gives mission 2, and -1
        // would give 1. Label and startMission share this number.
        int next = game.getHighestCompletedLevel() + 2;
        canvas.AddRect<DuskTown>("Town", Place.Fill());
        canvas.AddText("Grimsquad", Lettering.Screen.At(132), Place.Left(140, -200));
        canvas.AddText(string.Format(Localizer.text("MENU_PROGRESS"), game.getPlayerLevel(), game.getTotalKillCount()), Lettering.Label, Place.Left(148, -104), Look.Soft);
        canvas.AddButton(string.Format(Localizer.text("MENU_PLAY"), next), ButtonKind.Main, Place.Left(140, 40, 460, 112), () => game.startMission(next), static face => (face.icon, face.size) = (Icons.Play, 36))
            .WithKey(Key.Enter, PadButton.South);
        canvas.AddButton(Localizer.text("QUIT"), ButtonKind.Ordinary, Place.Left(140, 168, 460, 80), Utils.ForceQuit);
        canvas.AddSoundSliders(Place.Left(148, 330, 452, SoundSliders.Height));
    }
}
