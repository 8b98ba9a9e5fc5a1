using Grimsquad.Content;
using Grimsquad.Screens;

namespace Grimsquad.Tests.UI;

/// <summary>A test in the menu of somebody who has had his lessons.</summary>
public abstract class MenuTest : WholeGameTest
{
    protected static void OpenMenu()
    {
        GameScenes.Register();
        Scenes.Load(SceneNames.First);
        RunUntil(static () => GameData.Instance.IsAlive() && player != null);
        player.highestCompletedLevelIndex = 3;
        game.skipBasicTutorial();
        game.skipExtraTutorial();
        Scenes.Load(SceneNames.Menu);
        RunFrames(10);
    }

    /// <summary>The button with a text on it, if it can be seen.</summary>
    protected static Button? Find(string textId)
    {
        List<Button> all = [];
        Scenes.FindAll(all);
        return all.Find(button => button.isActiveAndEnabled && button.Get<ButtonFace>()?.label.text == Localizer.text(textId));
    }

    protected static void Click(string textId)
    {
        Find(textId)!.Click();
        RunFrames(5);
    }

    protected static void Type(string text)
    {
        foreach (char letter in text)
            Input.Type(letter);
        RunFrames(1);
    }
}
