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
            note = shown is PlayerRewardCards { Chest: { } chest } ? Localizer.count("REWARD_COPIES", chest.TotalTokenAmount) : "",
        };
    }

    /// <summary>Adds the rewards side by side and centred, in two rows if there are more than five.</summary>
    public static void AddAll(SceneObject panel, float y, IEnumerable<PlayerReward> rewards)
    {
        RewardTile[] tiles = [.. rewards.Select(Of)];
        int columns = ColumnsOf(tiles.Length);
        for (int i = 0; i < tiles.Length; i++)
        {
            int row = i / columns, inRow = Math.Min(columns, tiles.Length - row * columns);
            tiles[i].Add(panel, Place.Top((i % columns - (inRow - 1) / 2f) * (Width + Gap), y + row * (Height + Gap), Width, Height));
        }
    }

    /// <summary>Space that a number of rewards needs on a panel.</summary>
    public static float WidthOf(int count) => ColumnsOf(count) * (Width + Gap) - Gap;

    /// <inheritdoc cref="WidthOf"/>
    public static float HeightOf(int count) => (count + ColumnsOf(count) - 1) / ColumnsOf(count) * (Height + Gap);

    private static int ColumnsOf(int count) => Math.Max(1, count <= 5 ? count : (count + 1) / 2);

    public SceneObject Add(SceneObject panel, Place place) => panel.AddReward(place, picture, name, note, tint: color);

    public static Sprite PictureOf(PlayerReward reward) => reward switch
    {
        PlayerRewardSC => Pictures.Coins,
        PlayerRewardHC => Pictures.Gems,
        PlayerRewardKeys { Kind: var kind } => Pictures.Key(kind - GameCurrency.KEYS_A),
        PlayerRewardTickets => Icons.Ticket.solid,
        PlayerRewardRevives => Icons.Heart.solid,
        PlayerRewardChest { Chest: var chest } => Pictures.Of(chest),
        PlayerRewardCards or PlayerRewardCardsOfEach => Icons.Cards.full,
        PlayerRewardDoubler => Pictures.CoinsOf(1),
        PlayerRewardBattlePass => Pictures.Lantern,
        PlayerRewardTokens { Skill: var card } => Pictures.Of(card),
        PlayerRewardSkill { Skill: var card } => Pictures.Of(card),
        PlayerRewardFriends => Icons.Squad.solid,
        _ => Icons.Trophy.solid,
    };
}
