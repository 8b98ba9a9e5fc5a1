using Grimsquad.Combat;
using Grimsquad.Enemies;

namespace Grimsquad.Missions;

/// <summary>The end of a mission by helicopter: bombs clear the place, and the player waves, climbs aboard and is flown out.</summary>
internal static class Evacuation
{
    public const float NearDistance = 15;

    /// <summary>The air strike that clears the place.</summary>
    public const string StrikePath = "Prefabs/ClearingStrike";

    private const float StrikeRadius = 100, StrikeDamage = 1_000_000;

    /// <summary>Takes the player out of the fight and a passenger aboard.</summary>
    /// <param name="passenger">The player, or the person that he has brought here.</param>
    /// <param name="grant">The name under which the player is made invulnerable.</param>
    /// <param name="clears">The distance for <see cref="Clear"/>.</param>
    /// <param name="complete">Called when the passenger is away.</param>
    public static IEnumerator<Wait?> Run(SceneObject player, SceneObject passenger,
        string grant, AudioSource? rotors, float clears, Action complete)
    {
        Clear(player.transform.position, clears);
        player.Get<PlayerController>()?.disablePlayer(isTutorial: false);
        player.Get<HealthHandler>()?.SetGodMode(true, grant);
        LevelController.Instance!.ClearForFilm(true);
        foreach (var leaving in (ReadOnlySpan<SceneObject>)[player, passenger])
            leaving.Get<GroundRing>()?.enabled = false;
        rotors?.Play();
        Fade(rotors, 0, 1, 2.75f);
        yield return Wait.Seconds(0.75f);
        passenger.Add<HelicopterEvacuationAnimationHandler>();
        yield return Wait.Seconds(1.25f);
        Pitch(rotors, 1, 0.85f);
        yield return Wait.Seconds(3.75f);
        complete();
        Pitch(rotors, 0.85f, 1);
        yield return Wait.Seconds(1.5f);
        Fade(rotors, 1, 0, 4.5f);
    }

    /// <summary>Lets bombs clear a place if an enemy is within this many metres; always if it is infinite.</summary>
    public static void Clear(Vector3 place, float distance)
    {
        if (float.IsPositiveInfinity(distance) || LevelInfo.Instance!.GetEnemiesCountInRange(place, distance) > 0)
            Strike(place);
    }

    /// <summary>Drops bombs in a ring around a place, which kill all enemies near it. The first one hits a giant if one is there.</summary>
    private static void Strike(Vector3 place) => Resources.Load<Template>(StrikePath)!.Create(place, configure: strike =>
    {
        var raid = strike.Get<Airstrike>()!;
        raid.SuppressHealthPointsInHealthHandler();
        raid.SuppressAirplaneAnimation();
        raid.SetSingleExplosionRadius(StrikeRadius);
        raid.SetSingleExplosionDamage(StrikeDamage);
        foreach (var giant in Fury.all)
        {
            if (Vector3.Distance(giant.transform.position, place) < NearDistance)
                raid.airStrikeBombExplosions[0].transform.parent!.localPosition = giant.transform.position - place;
        }
        raid.ActivateScaleIn();
    });

    private static void Fade(AudioSource? source, float from, float to, float seconds)
    {
        if (source != null)
            Tween.Float(from, to, seconds, volume => source.volume = volume).SetTarget(source);
    }

    private static void Pitch(AudioSource? source, float from, float to)
    {
        if (source != null)
            Tween.Float(from, to, 2, pitch => source.pitch = pitch).SetTarget(source);
    }
}
