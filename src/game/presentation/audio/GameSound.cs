namespace Grimsquad.Presentation;

/// <summary>The operations of the game's state that are heard at once.</summary>
public static class GameSound
{
    extension(GameData game)
    {
        /// <summary>Whether the sound stays on while the game is paused.</summary>
        public bool GlobalFadeOutVolumeDisabled
        {
            [ExternalOnly] get => AudioManager.Instance is { staysOnInPause: true };
            [ExternalOnly] set => AudioManager.Instance?.staysOnInPause = value;
        }

        public void FadeOutGlobalVolume() => AudioManager.Instance?.FadeOut();
        public void FadeInGlobalVolume() => AudioManager.Instance?.FadeIn();

        public void setSoundOptions(bool sound, bool music)
        {
            var player = game.EditPlayer();
            (player.soundEnabled, player.musicEnabled) = (sound, music);
            AudioManager.Instance?.settingsChanged();
            game.savePlayerData(isSync: true);
        }
    }
}
