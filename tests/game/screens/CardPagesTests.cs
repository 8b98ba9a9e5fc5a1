/*
 * Drives the character and equipment pages of the menu and checks what their cards show and do.
 * Each test opens the menu, changes the loadout, the tokens or the squad through game, lets some
 * frames run so that the page can follow, and then reads card levels, texts or the kind of a
 * button. The tests change game's state directly but reach the pages by key presses or through
 * MenuStateManager, so the menu must be open first.
 */
using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Screens;

namespace Grimsquad.Tests.Screens;

public sealed class CardPagesTests : MenuFixture
{
    [Fact]
    public void TheKeyOnlyUpgradesTheCardOnShow()
    {
        OpenMenu();
        player.tokens.Clear();
        for (int slot = 0; slot < player.equippedActiveSkills.Length; slot++)
            game.loadout.Equip(slot, EquipmentIds.NONE);
        game.loadout.Equip(0, EquipmentIds.GRENADE);
        // These three cards can all be upgraded at once: each gets the tokens it lacks for its
        // level and the coins for its price. Only the page on show can then decide which one the
        // key upgrades.
        Skill[] cards = [game.loadout.character, VantorSkills.Grenade, VantorSkills.HealthPack];
        int[] levels = Array.ConvertAll(cards, card => game.cards.LevelOf(card.Id));
        foreach (var card in cards)
        {
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
            game.purse.coins.Add(card.upgradePrice.amount, "");
        }
        Press(Key.Digit2);
        // The first press uses up the card's tokens. The other two must neither raise it again nor
        // spill over to the grenade or the health pack, which is why two news remain on the
        // equipment page.
        for (int press = 0; press < 3; press++)
            Press(Key.U);
        Assert.IsType<CharactersPanelHandler>(panels.currentActivePanel);
        Assert.Equal([levels[0] + 1, levels[1], levels[2]], cards.Select(card => game.cards.LevelOf(card.Id)));
        Assert.Equal(2, panels.Find<EquipmentPanelHandler>().CountNews());
    }

    [Fact]
    public void ACharacterWhoJoinsWhileTheSquadIsOpenAppearsThere()
    {
        OpenMenu();
        MenuStateManager.Instance!.ShowCard<CharactersPanelHandler>(game.loadout.character.Id);
        RunFrames(2);
        VantorSkills.CharacterShotgunSheriff.Join();
        RunFrames(2);
        // Counted after Join, so the expected text includes the recruit. A page that kept its old
        // texts would show one fewer.
        int recruited = Skill.All.Values.Count(static card => card.Category == SkillCategory.CharacterSkill && !card.IsLocked());
        List<Text> texts = [];
        Scenes.FindAll(texts);
        Assert.Contains(texts, text => text.text == string.Format(Localizer.text("SQUAD_COUNT"), recruited, 9));
    }

    [Fact]
    public void TheUpgradeButtonIsBrightForWhatThePlayerUses()
    {
        OpenMenu();
        foreach (var card in new[] { VantorSkills.Grenade, VantorSkills.HealthPack })
            game.cards.Add(card.Id, card.GetMissingTokensForCurrentLevel());
        game.loadout.Equip(0, EquipmentIds.GRENADE);
        game.loadout.Equip(1, EquipmentIds.NONE);
        game.loadout.Equip(2, EquipmentIds.NONE);
        Assert.Equal((ButtonKind.Main, ButtonKind.Ordinary), (KindFor(VantorSkills.Grenade), KindFor(VantorSkills.HealthPack)));

        ButtonKind KindFor(Skill card)
        {
            // The page needs the two frames after ShowCard before the button's kind belongs to
            // this card.
            MenuStateManager.Instance!.ShowCard<EquipmentPanelHandler>(card.Id);
            RunFrames(2);
            return panels.Find<EquipmentPanelHandler>().upgradeButton.Get<ButtonFace>()!.kind;
        }
    }
}
