namespace Grimsquad.Core;

/// <summary>The scenes of the game. Test scenes have their own names.</summary>
public static class SceneNames
{
    public const string First = "FirstScene", Loading = "LoadingScene", Menu = "MainMenu", Game = "Game";
}
