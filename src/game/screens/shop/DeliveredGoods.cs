using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>Shows what the player has bought.</summary>
internal static class DeliveredGoods
{
    /// <summary>Finds the ordered characters that the player doesn't own.</summary>
    public static Skill[] FindNewcomers(Purchase order) =>
        [.. order.offer.ShopItems.SelectMany(static item => item.ToRewards())
            .OfType<PlayerRewardSkill>().Select(static reward => reward.Skill).Where(static card => card.IsLocked())];

    /// <summary>Shows delivered goods: first the new characters, then the chests, which may hold their cards.</summary>
    public static void Show(Skill[] newcomers, List<ChestHaul> chests, Action? goOn = null) =>
        Welcome(newcomers, () => ChestOpeningPanelHandler.Open(chests, goOn));

    /// <summary>Celebrates the new characters one after the other. The squad page then opens with the last one.</summary>
    private static void Welcome(ReadOnlySpan<Skill> newcomers, Action goOn)
    {
        if (newcomers.IsEmpty)
        {
            goOn();
            return;
        }
        Skill[] others = [.. newcomers[1..]];
        MenuPanelsManager.inst?.Find<CharactersPanelHandler>().SkillIdToShow = newcomers[0].Id;
        ContentUnlockedPanelHandler.Show(newcomers[0], () => Welcome(others, goOn));
    }
}
