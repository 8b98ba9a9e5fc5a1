/*
 * Tests look-ups and object pools of a config table, with ExampleConfig as the sample. AddTable
 * puts a table with one record into the scene, after which the static methods of ExampleConfig
 * find it. Pools need a call of createPools first, then getFromPool hands out objects, and an
 * object is given back by switching it off. Warnings from the log are collected, since a growing
 * pool announces itself there.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Core;

public sealed class TableTests : WorldFixture
{
    private readonly List<string> warnings = [];

    /// <summary>
    /// Sits on the template's copies, so each counts its own resets and leftovers can be found by
    /// type.
    /// </summary>
    private sealed class Counter : Component, IResetable
    {
        public int resets;
        public void reset() => resets++;
    }

    public TableTests() => Log.written += Collect;

    public override void Dispose()
    {
        // The log's event outlives the test, so without this it would keep calling a finished one.
        Log.written -= Collect;
        base.Dispose();
    }

    [Fact]
    public void RecordsAreFoundByIdAndByName()
    {
        AddTable(poolSize: 1);

        Assert.Equal("first", ExampleConfig.getSpecs(ExampleIds.ID_FIRST)!.exampleString);
        Assert.Equal(-1, ExampleConfig.getIndex(ExampleIds.ID_NONE));
        Assert.Null(ExampleConfig.getSpecs(ExampleIds.ID_NONE));
        Assert.Equal(ExampleIds.ID_FIRST, ExampleConfig.getIdByStringId("ID_FIRST"));
        // Names are matched by case. The misspelt one falls back to the table's defaultId,
        // ID_SECOND, which has no record and so can't be mistaken for a match.
        Assert.Equal(ExampleIds.ID_SECOND, ExampleConfig.getIdByStringId("id_first"));
    }

    [Fact]
    public void TheFirstTableOfAKindServesAllScenes()
    {
        AddTable(poolSize: 1);
        // The sizes 1 and 9 tell the tables apart. The later one is destroyed, and the first has
        // to outlast the change of scene.
        var second = AddTable(poolSize: 9);
        RunFrames(1);

        Assert.True(second.isDestroyed);
        Scenes.Add("Next", () => { });
        Scenes.Load("Next");
        RunFrames(1);
        Assert.Equal(1, ExampleConfig.getSpecs(ExampleIds.ID_FIRST)!.poolSize);
    }

    [Fact]
    public void WithoutATableLookUpsFindNothingAndSaySo()
    {
        Assert.Null(ExampleConfig.getSpecs(ExampleIds.ID_FIRST));
        Assert.Contains("No config added to the scene!", errors.Single());
        errors.Clear();
    }

    [Fact]
    public void APooledObjectIsResetEachTimeItIsTaken()
    {
        AddTable(poolSize: 2);
        ExampleConfig.createPools();

        var taken = ExampleConfig.getFromPool(ExampleIds.ID_FIRST)!;
        var other = ExampleConfig.getFromPool(ExampleIds.ID_FIRST)!;
        taken.SetActive(false);

        Assert.Same(taken, ExampleConfig.getFromPool(ExampleIds.ID_FIRST));
        Assert.True(taken.activeInHierarchy);
        // One object was taken twice, the other once. The counts also show that filling the pool
        // resets nothing.
        Assert.Equal((2, 1), (taken.Get<Counter>()!.resets, other.Get<Counter>()!.resets));
    }

    [Fact]
    public void AnExhaustedPoolGrowsByFive()
    {
        AddTable(poolSize: 3);
        ExampleConfig.createPools();
        // These three stay active, so the pool has none left for the fourth. It grows from 3 to 8,
        // which leaves exactly four for Take(4) without a second warning.
        var taken = Take(3);

        var fourth = ExampleConfig.getFromPool(ExampleIds.ID_FIRST)!;
        Assert.DoesNotContain(fourth, taken);
        Assert.Contains("ID_FIRST pool size to 8.", warnings.Single());
        Take(4);
        Assert.Single(warnings);
    }

    [Fact]
    public void APoolThatMayNotGrowYieldsNothing()
    {
        AddTable(poolSize: 1, preventPoolIncrease: true);
        ExampleConfig.createPools();
        Take(1);

        Assert.Null(ExampleConfig.getFromPool(ExampleIds.ID_FIRST));
        Assert.Empty(warnings);
    }

    /// <summary>
    /// For the ids, null means no restriction, while an empty array asks for no pools. A size of 0
    /// rules out a pool in either case.
    /// </summary>
    [Theory]
    [InlineData(0, null, false)]
    [InlineData(2, null, true)]
    [InlineData(2, new ExampleIds[0], false)]
    [InlineData(2, new[] { ExampleIds.ID_FIRST }, true)]
    public void OnlyRecordsWithAPoolSizeThatAreAskedForGetAPool(int poolSize, ExampleIds[]? ids, bool hasPool)
    {
        AddTable(poolSize);
        ExampleConfig.createPools(ids);

        Assert.Equal(hasPool, ExampleConfig.PoolExists(ExampleConfig.getSpecs(ExampleIds.ID_FIRST)!));
        Assert.Equal(hasPool, ExampleConfig.getFromPool(ExampleIds.ID_FIRST) != null);
    }

    [Fact]
    public void ARecordWhoseTemplateIsMissingYieldsNothing()
    {
        AddTable(poolSize: 2, hasTemplate: false);
        ExampleConfig.createPools();
        Assert.Null(ExampleConfig.getFromPool(ExampleIds.ID_FIRST));
    }

    [Fact]
    public void ClearedPoolsLeaveNoObjectsBehind()
    {
        AddTable(poolSize: 4);
        for (int mission = 0; mission < 3; mission++)
        {
            ExampleConfig.createPools();
            // Two of four objects are still in use when the pools are cleared, so both free and
            // taken ones have to go. Three rounds would reveal leftovers that pile up.
            Take(2);
            ExampleConfig.clearPools();
            RunFrames(1);
        }
        List<Counter> left = [];
        // Free objects are inactive, so a search without them would miss most of a pool.
        Scenes.FindAll(left, includeInactive: true);
        Assert.Empty(left);
    }

    [Fact]
    public void AWeaponsRateOfFireFitsWholeShotsIntoABurst()
    {
        var weapon = new WeaponSpecs { fireBurstTime = 1, firerate = 0.3f };
        // Shots 0.3 seconds apart don't divide one second evenly: 3.33 is raised to 4 shots, 0.25
        // seconds apart. The factor is applied after that: 0.5 gives 0.125, whereas rounding 0.15
        // directly would give 7 shots and 0.143.
        Assert.Equal(0.25f, weapon.GetCorrectedFireRate(1), 5);
        Assert.Equal(0.125f, weapon.GetCorrectedFireRate(0.5f), 5);
        Assert.Equal(0.5f, weapon.GetCorrectedFireRate(2), 5);
    }

    private void Collect(LogLevel level, string text)
    {
        if (level == LogLevel.Warning)
            warnings.Add(text);
    }

    private static SceneObject AddTable(int poolSize, bool preventPoolIncrease = false, bool hasTemplate = true)
    {
        var template = hasTemplate ? new Template("Counter", static copy => copy.Add<Counter>()) : null;
        return new SceneObject("Table", table => table.Add<ExampleConfig>(config =>
        {
            config.specs =
                [new ExampleSpecs { id = ExampleIds.ID_FIRST, exampleString = "first", template = template, poolSize = poolSize }];
            config.defaultId = ExampleIds.ID_SECOND;
            config.preventPoolIncrease = preventPoolIncrease;
        }));
    }

    /// <summary>
    /// The list is filled at once, so the objects are taken even where a caller ignores the result.
    /// They stay active and count as in use.
    /// </summary>
    private static List<SceneObject> Take(int count) =>
        [.. Enumerable.Range(0, count).Select(_ => ExampleConfig.getFromPool(ExampleIds.ID_FIRST)!)];
}
