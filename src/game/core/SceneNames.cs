namespace Grimsquad.Core;

/// <summary>The scenes that make up the game. Those to try things in have names of their own.</summary>
public static class SceneNames
{
    public const string First = "FirstScene", Loading = "LoadingScene", Menu = "MainMenu", Game = "Game";
}
