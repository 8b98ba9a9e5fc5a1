using System.Collections;
using System.Reflection;
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Tests;

/// <summary>
/// What belongs to a fight ends with it. So it lies in the fight's objects or in a <see cref="SceneValue{T}"/>, and never in a static field
/// that somebody would have to reset.
/// </summary>
public sealed class StaticStateTests
{
    /// <summary>Lists that are filled and read within one call. They are static so that it needs no new memory.</summary>
    private static readonly HashSet<string> Scratch =
    [
        "AIAction._enemiesInRangeList", "AISoundSource._enemiesInRangeList", "GlassyPlate.Near", "HomingMissileMovementHandler.Near",
        "Nearby.Free", "Paths.<corners>k__BackingField", "SpawnerUtils.positions",
        "Stragglers.Living", "Surrounding.Friends", "TapToMove.Hits", "TeslaBeamHandler.Near",
    ];

    [Fact]
    public void NothingStaticOutlivesAFight() => Assert.Equal([],
        from type in typeof(GameData).Assembly.GetTypes()
        where type.Namespace is { } place && (place.StartsWith(typeof(Fight).Namespace!, StringComparison.Ordinal)
            || place.StartsWith(typeof(SpawnerUtils).Namespace!, StringComparison.Ordinal)
            || place.StartsWith(typeof(LevelController).Namespace!, StringComparison.Ordinal))
        where !type.Name.Contains('<') && type != typeof(Cheats) // which developers set for the whole run
        from field in type.GetFields(BindingFlags.DeclaredOnly | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        where field is { IsLiteral: false } && field.FieldType != type // the scene's only object of this type, if it is alive
        where !field.IsInitOnly || !field.FieldType.IsArray && field.FieldType != typeof(string)
            && typeof(IEnumerable).IsAssignableFrom(field.FieldType)
        let name = $"{type.Name}.{field.Name}"
        where !Scratch.Contains(name)
        select name);
}
