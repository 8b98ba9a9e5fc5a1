using Grimsquad.Content;
using Grimsquad.Events;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>A story of the city news.</summary>
/// <param name="text">The headline.</param>
/// <param name="who">The character in the picture, or none for a flight over the city.</param>
/// <param name="visitor">An infected who stands in line beside the character, if any.</param>
public readonly record struct NewsStory(string text, CharacterIds who, EnemyIds? visitor = null)
{
    private const int CityStories = 8;

    /// <summary>What there is to tell about the squad. A story is null while it isn't true.</summary>
    private static readonly Func<NewsStory?>[] OfSquad =
    [
        static () => TellOfFight("FILM_FIGHT_0"),
        static () => Skill.All.Values.FirstOrDefault(static card => card.Category == SkillCategory.CharacterSkill && !card.IsLocked()
                && card != game.loadout.character) is { } mate
            ? Tell("FILM_MATES", IdOf(mate), leader, mate.GetName()) : null,
        static () => TellOfFight("FILM_FIGHT_1"),
        static () => RankLadder.FindNext(game.Player.level) is (PlayerRewardSkill { Skill: var next }, var rank)
            && next.Category == SkillCategory.CharacterSkill ? Tell("FILM_NEXT_CHARACTER", IdOf(next), next.GetName(), rank) : null,
        static () => Tell("FILM_FANS", own, leader) with { visitor = EnemyIds.ENEMY_ZOMBIE_PUNK },
        static () => TellOfFight("FILM_FIGHT_2"),
        static () => League.hasPlayed ? Tell("FILM_LEAGUE", own, string.Format(Localizer.text("LEAGUE_PLACE"), League.own!.order)) : null,
        static () => game.Player.killCounts.MaxBy(static kind => kind.value) is { value: > 20 } guest
            ? Tell("FILM_GUEST", own, Localizer.text($"{guest.id}"), Utils.FormatCount(guest.value)) with { visitor = guest.id } : null,
        static () => game.Player.lossesOfLastLostMission > 0 ? Tell("FILM_RETREAT", own, leader) : null,
        static () => game.Player.totalKills > 500 ? Tell("FILM_TOTAL", own, Utils.FormatCount(game.Player.totalKills)) : null,
        static () => Scenes.active.name == SceneNames.Game && game.run.number > game.missionsWon ? null // he is in the middle of it
            : Tell("FILM_NEXT_MISSION", own, string.Format(Localizer.text("MISSION_NUMBER"), game.missionsWon + 1)),
        static () => game.Player.starsCount > 4 ? Tell("FILM_STARS", own, game.Player.starsCount) : null,
    ];

    private static GameData game => GameData.Instance;
    private static CharacterIds own => game.Player.selectedCharacterId;
    private static string leader => game.loadout.character.GetName();

    /// <summary>Returns the next story about the squad. All that are true come in turn, even across restarts.</summary>
    public static NewsStory NextOfSquad()
    {
        while (true)
        {
            if (OfSquad[Turn("FilmSquad", OfSquad.Length)]() is { } story)
                return story;
        }
    }

    /// <summary>Returns the next story about the city.</summary>
    public static NewsStory NextOfCity() => Tell($"FILM_NEWS_{Turn("FilmNews", CityStories)}", CharacterIds.CHARACTER_NONE);

    /// <summary>Takes the picture for the story's character.</summary>
    public Sprite Photograph(Vector2 size)
    {
        var dead = visitor;
        return Pictures.TakeOnSquare(size, 2.9f, 0.46f, OfferPage.district, who, -0.75f, square =>
        {
            if (dead is { } id)
                square.AddDead(id, new Vector3(0.5f, 0, -0.5f), -60, 1);
        });
    }

    private static NewsStory? TellOfFight(string textId) =>
        game.run.tally.kills is > 9 and var kills ? Tell(textId, own, game.run.title, Utils.FormatCount(kills)) : null;

    private static NewsStory Tell(string textId, CharacterIds who, params object[] facts) =>
        new(string.Format(Localizer.text(textId), facts), who);

    private static CharacterIds IdOf(Skill card) => Exhibits.CharacterOf(card)!.id;

    private static int Turn(string key, int count)
    {
        int next = Math.Clamp(Preferences.GetInt(key, Chance.Sparkle.Range(0, count)), 0, count - 1);
        Preferences.SetInt(key, (next + 1) % count);
        return next;
    }
}
