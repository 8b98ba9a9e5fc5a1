/*
 * Visits each house of the shop street and presses its controls one after another, for several
 * profiles, with keys or gamepad, online and offline. A round shows the house, picks a control
 * that was not pressed yet, and has Press compare the visible state before and after. Leave then
 * goes back to the bare menu, from which the next round starts. Problems are gathered as text and
 * reported together at the end, so one run shows them all.
 */
using Grimsquad.Content;
using Grimsquad.Screens;
using Grimsquad.Shop;

namespace Grimsquad.Tests.Shop;

/// <summary>Walks through the whole shop with keys or gamepad alone, and presses every button.</summary>
public sealed class ShopWalkTests : ShopFixture
{
    /// <summary>
    /// Limits the rounds per house, in case its controls keep changing their labels and so never
    /// run out.
    /// </summary>
    private const int LongestWay = 40;

    /// <summary>
    /// Looked up at each use, because loading the menu scene replaces the street.
    /// </summary>
    private static ShopStreet street => Scenes.Find<ShopStreet>()!;

    [Theory]
    [InlineData("fresh", false, false)]
    [InlineData("middle", true, false)]
    [InlineData("complete", false, false)]
    [InlineData("middle", false, true)]
    public void EveryButtonCanBeReachedPressedAndLeft(string profile, bool isByPad, bool isOffline)
    {
        GoShopping(100_000);
        Bring(profile);
        // Set after the profile is ready and before the menu is loaded again, so that the shop
        // opens in this state.
        InternetConnectionManager.isCutOff = InternetConnectionManager.isRefused = isOffline;
        GoToStreet();
        List<string> faults = [];
        foreach (var house in street.tiles.ToList())
        {
            HashSet<string> pressed = [];
            for (int i = 0; i < LongestWay; i++)
            {
                ShowHouse(house);
                // A house can disappear when its pack is sold.
                if (!house.sceneObject.activeInHierarchy)
                    break;
                List<Selectable> controls = [];
                house.sceneObject.GetAllInChildren(controls);
                // The controls are listed anew in each round, as a purchase can replace them. Find
                // stops at the first match, so Add marks just the one that is pressed next; a
                // button whose price changed counts as new.
                if (controls.Find(control => control.isUsable && control.takesFocus && pressed.Add(Describe(control))) is not { } next)
                    break;
                Press(house, next, isByPad, faults);
            }
        }
        RunSeconds(1);
        // Players who have bought cards get a new free one.
        faults.AddRange(street.tiles.Where(static house => house is not ShopDoor && house.sceneObject.activeSelf && house.hasNews)
            .Select(static house => $"{house.name} keeps its badge"));
        // The menu may still count 1 for a free card, and otherwise nothing.
        if (MenuNavigationBar.inst!.NavigationButtons.Find(static button => button.panel is ShopPanelHandler)!.shownNews is var news
            && news > (CardRow.hasFreeCard ? 1 : 0))
            faults.Add($"The menu counts {news} where nothing is left");
        Assert.True(faults.Count == 0, string.Join('\n', faults));
    }

    private static void ShowHouse(ShopTile house)
    {
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        street.GoTo(house, atOnce: true);
        RunFrames(5);
    }

    private static void GoToStreet()
    {
        Scenes.Load(SceneNames.Menu);
        RunUntil(static () => MenuStateManager.Instance != null);
        RunSeconds(2);
        Leave(false);
        MenuStateManager.Instance!.Show<ShopPanelHandler>();
        RunSeconds(1);
    }

    private void Press(ShopTile house, Selectable control, bool isByPad, List<string> faults)
    {
        string name = $"{house.name}: {Describe(control)}";
        Focus.Set(control);
        Tap(isByPad, Key.Tab, PadButton.Left); // shows the focus
        // The tap that makes the focus visible can also move it, so it is set again.
        Focus.Set(control);
        RunSeconds(0.5f);
        if (!control.isFocused)
            faults.Add($"{name} has no focus");
        var view = new Rect(0, 0, Screen.width, Screen.height);
        if (!view.Contains(control.rectTransform.screenRect.center))
            faults.Add($"{name} is out of sight");
        RunUntil(() => control is not Button { isResting: true }); // a new card can't be bought for a moment
        // Taken after the wait, so that a difference comes from the tap and not from the card
        // becoming ready.
        var before = State();
        Tap(isByPad, Key.Enter, PadButton.South);
        RunFrames(10);
        if (State() == before)
            faults.Add($"{name} does nothing");
        faults.AddRange(FindUnsaved().Select(field => $"{name} changes {field} without a save"));
        if (!Leave(isByPad))
            faults.Add($"{name} can't be left: {string.Join(", ", Open())}");
    }

    /// <summary>
    /// Includes the price, so that buttons with the same label remain distinct.
    /// </summary>
    private static string Describe(Selectable control) =>
        control.Get<ButtonFace>() is { } face ? $"{face.label.text}{face.price}" : control.name;

    /// <summary>
    /// Anything a player could notice counts as an effect: changed goods, another window, a toast
    /// or a scrolled street. The window names are joined because two lists would be compared by
    /// reference.
    /// </summary>
    private static (int, int, int, int, string, bool, float) State() =>
        (player.coins, player.gems, player.specialEventTickets, player.tokens.Sum(static card => card.value),
            string.Join(' ', Open()), Scenes.Find<Toast>() is { isActiveAndEnabled: true }, Scenes.Find<ShopStreet>()?.position ?? 0);

    /// <summary>
    /// The active panel is always added, so a count of 1 means that no other screen is open. Leave
    /// relies on this.
    /// </summary>
    private static List<string> Open()
    {
        List<GameScreen> open = [];
        Scenes.FindAll(open);
        return [.. open.Where(static screen => screen is not MenuStateManager).Select(static screen => screen.name),
            MenuPanelsManager.inst!.currentActivePanel.name];
    }

    /// <summary>
    /// Goes back until only the menu is left. Films and chests have to end first, and some messages need an answer.
    /// </summary>
    private static bool Leave(bool isByPad)
    {
        for (int i = 0; i < 60; i++)
        {
            if (Open().Count == 1)
                return true;
            if (Scenes.Find<FilmScreen>() != null)
                WatchFilm();
            bool wantsAnswer = Scenes.Find<ChestOpeningPanelHandler>() != null
                || Scenes.Find<PopupHandler>() is { AndroidBackButtonDisabled: true };
            // Even rounds go back. Odd rounds confirm, but only for a chest or a popup that
            // disables the back button, because Enter elsewhere could press something new.
            if (i % 2 == 0 || !wantsAnswer)
                Tap(isByPad, Key.Escape, PadButton.East);
            else
                Tap(isByPad, Key.Enter, PadButton.South);
            RunSeconds(1);
        }
        return false;
    }

    private static void Tap(bool isByPad, Key key, PadButton button)
    {
        if (isByPad)
            Press(button);
        else
            Press(key);
    }

    private static void Bring(string profile)
    {
        if (profile == "fresh")
            return;
        int rank = profile == "middle" ? 14 : 60;
        game.experience.SetLevel(rank);
        // Keeps the claimed rank level with the player's rank.
        game.EditPlayer().progressionClaimedRankNumber = rank;
        game.missions.WinFirst(rank);
        game.completeTutorialWithoutUltraBossAnimation();
        game.purse.coins.Add(50_000, "");
        game.purse.gems.Add(5_000, "");
        foreach (var card in VantorSkills.SkillsDictionary.Values)
        {
            if (profile == "complete")
                game.cards.Upgrade(card.Id, card.Levels - 1 - game.cards.LevelOf(card.Id));
        }
        game.finalSavePlayerData();
    }
}
