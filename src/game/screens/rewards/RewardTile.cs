using Grimsquad.Content;
using Grimsquad.Progression;
using Grimsquad.Shop;

namespace Grimsquad.Screens;

/// <summary>The picture, name and colour with which a reward is shown.</summary>
internal readonly record struct RewardTile(Sprite picture, string name, Color? color = null)
{
    private const float Width = 220, Height = 230, Gap = 16;

    /// <summary>A second line below the name.</summary>
    public string note { get; init; } = "";

    public static RewardTile Of(PlayerReward reward)
    {
        var shown = reward.given;
        return new RewardTile(PictureOf(shown), shown.GetName(),
            shown is PlayerRewardCards { Rarity: var rarity } ? Look.Rarities[(int)rarity] : null)
        {
            note = shown is PlayerRewardCards { Chest: { } chest } ? Localizer.count("CHEST_KINDS", ChestHaul.KindsIn(chest)) : "",
        };
    }

    /// <summary>Says what a reward is for, or what a chest holds.</summary>
    /// <param name="rank">The rank that brings it. Chests hold more for higher ranks.</param>
    public static string Explain(PlayerReward reward, int rank = 0)
    {
        switch (reward)
        {
            case PlayerRewardSC: return Localizer.text("OFFER_FOR_COINS");
            case PlayerRewardHC: return Localizer.text("OFFER_FOR_GEMS");
            case PlayerRewardTickets: return Localizer.text("OFFER_FOR_TICKETS");
            case PlayerRewardChest { Chest: var chest }:
                var contents = chest.RowOfRank(Math.Max(rank, GameData.Instance.Player.level));
                return Localizer.List(Localizer.count("XX_TOKENS", contents.TotalTokenAmount),
                    Localizer.count("REWARD_COINS", contents.CoinsAmount));
            case PlayerRewardUnlockEvents: return Localizer.text("RANK_EVENTS_DESC");
            default: return reward.GetHintDescription();
        }
    }

    /// <summary>Adds the tiles to a column: side by side and centred, in two rows if there are more than five.</summary>
    /// <param name="areEarned">Whether to frame them, because the player can take them now.</param>
    public static void AddAll(SceneObject column, IReadOnlyCollection<RewardTile> tiles, bool areEarned = false) =>
        column.AddColumn(Place.AlongTop(0, 0), Gap, rows =>
        {
            foreach (var row in tiles.Chunk(ColumnsOf(tiles.Count)))
                rows.AddLine(Place.Top(0, 0, 0, Height), Gap, line => Array.ForEach(row, tile =>
                {
                    var added = tile.Add(line, Place.Left(0, 0, Width, Height));
                    if (areEarned)
                        added.AddBox(Place.Fill(), Look.Lamp, 12).outline = 4;
                }));
        });

    /// <summary>The width that a number of rewards needs.</summary>
    public static float WidthOf(int count) => ColumnsOf(count) * (Width + Gap) - Gap;

    private static int ColumnsOf(int count) => Math.Max(1, count <= 5 ? count : (count + 1) / 2);

    public SceneObject Add(SceneObject panel, Place place) => panel.AddReward(place, picture, name, note, tint: color);

    public static Sprite PictureOf(PlayerReward reward) => reward switch
    {
        PlayerRewardSC => Pictures.Coins,
        PlayerRewardHC => Pictures.Gems,
        PlayerRewardKeys { Kind: var kind } => Pictures.Key(kind - GameCurrency.KEYS_A),
        PlayerRewardTickets => Pictures.Tickets,
        PlayerRewardRevives => Icons.Heart.solid,
        PlayerRewardChest { Chest: var chest } => Pictures.Of(chest),
        PlayerRewardCards or PlayerRewardCardsOfEach => Icons.Cards.full,
        PlayerRewardDoubler => Pictures.CoinsOf(1),
        PlayerRewardBattlePass => Pictures.Lantern,
        PlayerRewardTokens { Skill: var card } => Pictures.Of(card),
        PlayerRewardSkill { Skill: var card } => Pictures.Of(card),
        _ => Icons.Trophy.solid,
    };
}
