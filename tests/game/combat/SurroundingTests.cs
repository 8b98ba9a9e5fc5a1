using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

public sealed class SurroundingTests : CombatFixture
{
    /// <summary>The camera looks along the negative z axis.</summary>
    [Fact]
    public void EnemiesAroundAPersonCoverNeitherHimNorThePersonBesideHim()
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        var people = new[] { default, new Vector3(1.4f, 0, 0) }
            .Select(static place => Actor(place, side: HealthType.TYPE_FRIENDLY)).ToArray();
        var enemies = Enumerable.Range(0, 9).Select(static i => Actor(Headings.ToDirection(i * 40) * 4).sceneObject).ToArray();
        RunFrames(2);
        Surrounding surrounding = new();
        for (int step = 0; step < 20; step++)
        {
            foreach (var enemy in enemies)
                enemy.transform.position = surrounding.Find(enemy, people[0].sceneObject, 1.4f);
            RunFrames(10);
        }
        var strikers = enemies.Select(static enemy => enemy.transform.position).Where(static place => place.Length() < 1.5f).ToArray();
        Assert.InRange(strikers.Length, 2, 4);
        Assert.All(people, person => Assert.DoesNotContain(strikers, place =>
            MathF.Abs(place.X - person.transform.position.X) < 0.5f && MathF.Abs(place.Z - person.transform.position.Z) < 1));
    }
}
