/*
 * Checks where a group of enemies settles when Surrounding picks their places. Surround starts
 * nine of them in a ring and moves them again and again to whatever Find returns; the tests judge
 * only the places that end up close to the first person.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>The camera looks along the negative z axis.</summary>
public sealed class SurroundingTests : CombatFixture
{
    [Fact]
    public void EnemiesAroundAPersonCoverNeitherHimNorThePersonBesideHim()
    {
        Vector3[] people = [default, new(1.4f, 0, 0)];
        var strikers = Surround(people);
        Assert.InRange(strikers.Length, 2, 4);
        Assert.All(people, person => Assert.DoesNotContain(strikers, place =>
            MathF.Abs(place.X - person.X) < 0.5f && MathF.Abs(place.Z - person.Z) < 1));
    }

    [Fact]
    public void FriendsOnBothSidesDoNotProtectAPerson() =>
        Assert.Single(Surround([default, new(1.4f, 0, 0), new(-1.4f, 0, 0)]));

    /// <summary>Lets enemies come to the first person, and returns where they strike him.</summary>
    private static Vector3[] Surround(Vector3[] people)
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100))]);
        // ToArray creates everyone in the list, although only the first is the target.
        var target = people.Select(static place => Actor(place, side: HealthType.TYPE_FRIENDLY)).ToArray()[0].sceneObject;
        var enemies = Enumerable.Range(0, 9).Select(static i => Actor(Headings.ToDirection(i * 40) * 4).sceneObject).ToArray();
        RunFrames(2);
        Surrounding surrounding = new();
        for (int step = 0; step < 20; step++)
        {
            foreach (var enemy in enemies)
                enemy.transform.position = surrounding.Find(enemy, target, 1.4f);
            RunFrames(10);
        }
        // Length is measured from the origin, so the first person must stand there; 1.5 leaves 0.1
        // above the distance given to Find.
        return [.. enemies.Select(static enemy => enemy.transform.position).Where(static place => place.Length() < 1.5f)];
    }
}
