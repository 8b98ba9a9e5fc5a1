using Grimsquad.Progression;

namespace Grimsquad.Content;

/// <summary>Tells the prices of characters for the built-in publisher; they are the game's own.</summary>
internal sealed class CharacterPricesTopic : PublisherTopic
{
    public override IReadOnlyList<string> paths => [Game + "Shop/getheroisaleconfig"];

    public override string Answer(string path, string data) => Json.Write(new FennickServer.CharactersRet
    {
        data = [.. Skill.All.Values.Where(static card => card.Category == SkillCategory.CharacterSkill && card.BuyCost > 0)
            .Select(static card => new FennickServer.CharactersData { name = $"SKILL_{card.Id}", cost = card.BuyCost })],
    });
}
