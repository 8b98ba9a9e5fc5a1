/*
 * Checks what happens to the player when he is hurt, healed, frozen, killed, revived or exchanged,
 * and what the displays around him tell. Each test enters with a character, brings about a
 * situation by hits, keys or placed actors, runs time, and reads the result from the player's
 * components or from the scene. Keys and buttons that a test sets stay pressed until it releases
 * them, and several tests rely on this. Enter must precede any use of the player, and settings
 * that he arrives with come before it.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;
using Grimsquad.Presentation;
using Grimsquad.Progression;
using Grimsquad.Trials;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests the player's health, states and displays.</summary>
public sealed class PlayerTests : PlayerFixture
{
    /// <summary>The shooting range does this.</summary>
    [Fact]
    public void TheLeaderCanBeExchangedWhileFiring()
    {
        Enter(CharacterIds.CHARACTER_MACHINE_GUN);
        Input.Set(PointerButton.Left, true);
        // Waits for a real bullet, so that the exchange surely falls into the firing. The button
        // stays pressed, and the new leader arrives under fire as well.
        PlayUntil(static () => Shots().Count > 0);
        new SceneObject("Exchange").Add<Exchange>();
        RunSeconds(1);
        Assert.Equal(CharacterIds.CHARACTER_SHOTGUN, player.selectedCharacterId);
    }

    /// <summary>
    /// Exchanges the leader from within a running frame, while other components are being updated
    /// too.
    /// </summary>
    private sealed class Exchange : Component
    {
        protected override void Update()
        {
            var level = LevelController.Instance!;
            // The display and the camera go together with the old player, because a new leader is
            // entered from scratch afterwards.
            foreach (var old in new[] { Scenes.Find("Player display"), Scenes.Find("CameraFollowPlayer"), level.player })
                SceneObject.Destroy(old);
            level.player = null;
            // Calls TrialPlayer directly, since the fixture's Enter runs frames itself and would
            // nest them in this update.
            TrialPlayer.Enter(default, CharacterIds.CHARACTER_SHOTGUN);
            // Removes its own object, so that the exchange happens only once.
            SceneObject.Destroy(sceneObject);
        }
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_SHOTGUN, "Man hurt 1", SoundIds.SOUND_PLAYER_DEATH)]
    [InlineData(CharacterIds.CHARACTER_FLAMETHROWER, "Woman hurt 1", SoundIds.SOUND_PLAYER_DEATH_WOMAN)]
    public void TheLeaderCriesWithHisOrHerVoice(CharacterIds who, string cry, SoundIds death)
    {
        Enter(who);
        var player = level.player!;
        Assert.Equal(cry, player.Get<PlayerHealthHandler>()!.BodyHitFromMeleeAudioSourceAndClips!.AudioClipsRef[0].name);
        Assert.Equal(death, player.Get<PlayerController>()!.deathSound);
    }

    [Fact]
    public void ARevivedPlayerHasFullHealth()
    {
        Enter();
        int ends = 0;
        // Counts how often the player is reported as disabled. One death must report it exactly
        // once.
        level.player!.Get<PlayerController>()!.PlayerDisabled += () => ends++;
        Hit(health, 9999);
        RunSeconds(0.5f);
        Assert.Equal(1, ends);
        // A dead player has to ignore the keys: after half a second with W pressed he must still
        // be exactly where he entered.
        Input.Set(Key.W, true);
        RunSeconds(0.5f);
        Assert.Equal(default, level.player.transform.position);

        level.player.Get<PlayerController>()!.respawnPlayer(new Vector3(3, 0, 0));
        level.gameRunning = true;
        Assert.False(level.player.activeInHierarchy); // an effect hides the player for a second
        PlayUntil(() => level.player.transform.position.X > 4);
        Assert.Equal(health.getMaxHealth(), health.getHealth());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void LifeLeechHealsOnlyForKillsWithTheCharactersOwnGun(bool isByGear)
    {
        Enter(CharacterIds.CHARACTER_SHOTGUN);
        // Health is set low, so that any healing shows as a change.
        health.setHealth(10);
        // The enemy has 1 health and the hit takes 5, so it kills. With gear the player's health
        // must stay at 10, with his own gun it must differ from 10, which the single comparison
        // below covers for both cases.
        Actor(new(0, 0, 8), health: 1).getHit(new Hit(5) { from = level.player, isFromGear = isByGear });
        Assert.Equal(isByGear, health.getHealth() == 10);
    }

    [Fact]
    public void ADeadLeadersHatFallsOff()
    {
        Set("Player", "Decoration", 2);
        Enter();
        var hat = Scenes.Find("Cap(Clone)")!;
        RunSeconds(2);
        Assert.NotEmpty(Scenes.Find("Specks")!.Get<ParticleEmitter>()!.particles.ToArray());
        Assert.InRange(hat.transform.position.Y, 1.3f, 2);
        Hit(health, 9999);
        // The cap counts as fallen once it no longer hangs on any parent. Before the death it must
        // sit at head height.
        PlayUntil(() => hat.transform.parent == null);
    }

    [Theory]
    [InlineData(CharacterIds.CHARACTER_ASSAULT_RIFLE)]
    [InlineData(CharacterIds.CHARACTER_MACHINE_GUN)]
    [InlineData(CharacterIds.CHARACTER_BLACK_MALE)]
    [InlineData(CharacterIds.CHARACTER_ASSAULT_RIFLE, true)]
    public void AFrozenPlayerCannotMoveOrAttack(CharacterIds who, bool hasBlade = false)
    {
        Enter(who);
        var controller = level.player!.Get<PlayerController>()!;
        // The victim has far more health than the attacks can take, so he is still there to be
        // compared at the end.
        var victim = Actor(new(0, 0, 2), 100000);
        if (hasBlade)
            Click(Key.Q);
        Point(victim.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        // Proves that the player can attack from here, as otherwise the check that he cannot would
        // mean nothing.
        PlayUntil(victim.hasTakenDamage);
        // S stays pressed during the whole freeze, so the player would walk away if it did not
        // hold him.
        Input.Set(Key.S, true);
        RunSeconds(0.2f);

        controller.disablePlayer(isTutorial: false);
        // Disabling twice is deliberate input: the single enablePlayer below must still free him,
        // so the calls must not be counted against each other.
        controller.disablePlayer(isTutorial: false);
        RunSeconds(0.7f); // the last blow lands
        // The local health is the victim's and hides the player's property of the same name.
        var (place, health) = (level.player.transform.position, victim.getHealth());
        // Q would change the weapon, so a frozen player must still hold what he held before.
        Click(Key.Q);
        RunSeconds(2);
        Assert.Equal(hasBlade, WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Assert.Equal(0, Vector3.Distance(place, level.player.transform.position), 0.02f);
        Assert.Equal(health, victim.getHealth());

        controller.enablePlayer();
        Input.Set(PointerButton.Left, !hasBlade); // a player with a blade stands still while striking
        PlayUntil(() => Vector3.Distance(place, level.player.transform.position) > 0.5f);
    }

    [Theory]
    [InlineData(2, false)]
    [InlineData(6, false)]
    [InlineData(2, true)]
    public void TheAutomaticAimHitsEnemiesBehindALowBarrier(float distance, bool hasBlade)
    {
        Enter();
        if (hasBlade)
            Click(Key.Q);
        var victim = Actor(new(0, 0, distance), 100000);
        _ = new SceneObject("Barrier", barrier =>
        {
            // The barrier reaches from the ground to 0.9 high and from Z = 0.825 to 1.375, which
            // is between the player and the victim at either distance.
            barrier.transform.position = new(0, 0.45f, 1.1f);
            barrier.Add<BoxCollider>(static box => box.size = new(2.2f, 0.9f, 0.55f));
        });
        RunFrames(2);
        // Only Space is pressed and the pointer is not moved to the victim, so the aim has to find
        // him by itself.
        Input.Set(Key.Space, true);
        PlayUntil(victim.hasTakenDamage);
    }

    [Theory]
    [InlineData(1, 1)]
    [InlineData(0.15f, 1)]
    [InlineData(1, 8)]
    public void AHitCostsTheSameHoweverHealthyThePlayerIsAndHoweverManyEnemiesAreAround(float share, int enemies)
    {
        const float Damage = 10;
        Enter();
        List<HealthHandler> crowd = [];
        for (int i = 0; i < enemies; i++)
            crowd.Add(Actor(Headings.ToDirection(i * 45) * 2));
        RunSeconds(3);
        float before = share * health.getMaxHealth();
        // Set only after the three seconds, so that nothing that happened in them counts. Eight
        // enemies with 10 damage each must then cost 80, neither more for a healthy player nor
        // less for a weak one.
        health.setHealth(before);
        foreach (var enemy in crowd)
            Hit(health, Damage, attacker: enemy.sceneObject);
        Assert.Equal(before - enemies * Damage, health.getHealth(), 0.01f);
    }

    [Fact]
    public void ThePlayerHealsByTheShareOnHisCardEvenWhileEnemiesAreNear()
    {
        const int Seconds = 10;
        Enter();
        Actor(new(2, 0, 0));
        health.setHealth(health.getMaxHealth() / 2);
        RunSeconds(Seconds);
        float share = game.loadout.ValueOf(SkillUpgradeType.HealthRegenerationUpgrade) / 100;
        // The health gained, as a share of the maximum, must match 8.5 to 10.5 seconds of healing.
        // With 1 percent on the card, that is 0.085 to 0.105 after ten seconds.
        Assert.InRange(health.getHealth() / health.getMaxHealth() - 0.5f, (Seconds - 1.5f) * share, (Seconds + 0.5f) * share);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void APlayerWhoIsStruckAgainAndAgainAtOnePlaceIsToldToMoveUntilHeDoesOrTheFightIsOver(bool moves)
    {
        Enter();
        HealthHandler[] crowd = [Actor(new(1, 0, 0)), Actor(new(-1, 0, 0)), Actor(new(0, 0, 1))];
        var enemy = crowd[0].sceneObject;
        string advice = Localizer.text("PLAYER_ROOTED");
        bool IsTold() => level.player!.Get<IngameTextHandler>()!.isSaying(advice);
        Hit(health, 1, attacker: enemy);
        RunSeconds(1);
        // A single hit is not enough for the advice. The four that follow in one go must bring it
        // up within a second.
        Assert.False(IsTold());
        for (int i = 0; i < 4; i++)
            Hit(health, 1, attacker: enemy);
        PlayUntil(IsTold, seconds: 1);
        // Two ways to end the advice: the player walks off with S, or all three enemies die while
        // he stays.
        if (moves)
            Input.Set(Key.S, true);
        else
            Array.ForEach(crowd, static one => Hit(one, 100_000));
        PlayUntil(() => !IsTold(), seconds: 1);
    }

    [Fact]
    public void TheHintAboutTheLightOfEnemiesLeavesWithTheLastOfThem()
    {
        Navigation.Bake([new Block(new Vector3(0, -0.5f, 0), new Vector3(60, 1, 60))]);
        Enter();
        var enemy = Actor(new(0, 0, 6));
        var fan = enemy.sceneObject.AddChild("Sight").Add<GroundFan>(static fan => fan.rays = new float[13]);
        // The light belongs to the enemy through the fan, which is his child. His death must
        // therefore take the hint away, though the player has not moved.
        fan.sceneObject.Add<SightLight>(light => light.fan = fan);
        string advice = Localizer.text("DANGER_SIGHT");
        bool IsTold() => level.player!.Get<IngameTextHandler>()!.isSaying(advice);
        PlayUntil(IsTold, seconds: 15);
        enemy.setHealth(0);
        PlayUntil(() => !IsTold(), seconds: 1);
    }

    [Theory]
    [InlineData(3, false)]
    [InlineData(20, true)]
    public void OnlyAPlayerWithoutEnemiesAroundHimWavesAfterAVictory(float distance, bool waves)
    {
        Enter();
        Actor(new(0, 0, distance));
        RunFrames(2);
        // The wave is requested in both cases. With an enemy 3 away it must be refused, with one
        // 20 away it must play.
        level.player!.Get<PlayerController>()!.Wave();
        RunSeconds(0.5f);
        Assert.Equal(waves, level.player.Get<Animator>()!.IsPlaying("signal"));
    }

    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void APlayerIsToldWhatHasCostHimMuchHealthAlsoIfItWasManySmallBlows(int blows)
    {
        Enter();
        // A small loss by fire comes first and must not be listed, since the text below is
        // compared as a whole.
        health.getHit(new Hit(health.getMaxHealth() / 100, DamageType.TYPE_FIRE));
        for (int i = 0; i < blows; i++)
        {
            // The blows add up to a tenth of the maximum in both cases, once in one piece and once
            // in five.
            health.getHit(new Hit(health.getMaxHealth() / 10 / blows) { means = Means.Bomb });
            RunSeconds(0.2f);
        }
        var list = Scenes.Find<HarmList>()!;
        // Joins only the lines that are visible, so an extra line would break the comparison. With
        // a maximum of 100 the loss is 10, and the list must say 100.
        string Told() => string.Join(", ", list.lines.Where(static line => line.plate.sceneObject.activeSelf)
            .Select(static line => line.text.text));
        Assert.Equal($"−{health.getMaxHealth():0}  {Localizer.text("HARM_BOMB")}", Told()); // a tenth, in the numbers that players see
        RunSeconds(3);
        Assert.Equal("", Told());
    }

    [Fact]
    public void TheHeaviestHitHasTheLargestArcAlsoIfItsAttackerIsGone()
    {
        Enter();
        Hit(health, 1, attacker: Actor(new(3, 0, 0)).sceneObject);
        // This hit has no attacker, only a push towards positive Z. It is by far the heaviest
        // among five hits of 1 damage, some before it and some after.
        health.getHit(new Hit(health.getMaxHealth() / 5) { push = Vector3.UnitZ });
        for (int i = 0; i < 4; i++)
            Hit(health, 1, attacker: Actor(new(-3, 0, i)).sceneObject);
        RunFrames(1);
        var largest = Scenes.Find<HitMarks>()!.arcs.Where(static arc => arc.sceneObject.activeSelf)
            .MaxBy(static arc => arc.transform.localScale.X)!;
        // The arc must point to negative Z, against the push, which is where the blow came from.
        Assert.Equal(-1, largest.transform.forward.Z, 0.01f);
    }

    [Fact]
    public void FireOnlyHurtsWithinItsSignAndTheLeadersRingWarnsThere()
    {
        Enter();
        var player = level.player!;
        var (light, fire) = (player.GetInChildren<LeaderAlarm>()!.Get<GroundRing>()!, PoolConfig.Take(PoolIds.POOLED_BURNING_AREA)!);
        float radius = fire.Get<GroundRing>()!.radius;

        // The fire's centre is placed by its own radius, so the player stands 0.15 outside the
        // sign here and 0.15 inside it further down.
        fire.transform.position = player.transform.position + new Vector3(radius + 0.15f, 0, 0);
        RunSeconds(0.7f);
        Assert.Equal((health.getMaxHealth(), false), (health.getHealth(), light.enabled));

        fire.transform.position = player.transform.position + new Vector3(radius - 0.15f, 0, 0);
        RunSeconds(0.7f);
        // He must have lost at least 1 health and still be alive.
        Assert.InRange(health.getHealth(), 1, health.getMaxHealth() - 1);
        Assert.True(light.enabled);

        fire.SetActive(false);
        RunFrames(1);
        // Switching the fire off must put out the ring by the next frame.
        Assert.False(light.enabled);
    }

    [Fact]
    public void HitsAndLowHealthTurnTheEdgesOfTheScreenRed()
    {
        Enter();
        var edge = Scenes.Find("VignetteEffect")!.Get<VignetteCameraEffect>()!;
        Hit(health, 1);
        RunFrames(1);
        Assert.True(edge.intensity > 0);
        // The red of the hit must be gone after this second, because at a quarter of the health
        // the intensity is expected to be 0.25 by itself.
        RunSeconds(1);
        health.setHealth(health.getMaxHealth() / 4f);
        RunFrames(1);
        Assert.Equal(0.25f, edge.intensity, 0.01f);
    }

    [Fact]
    public void AFreezingBulletStopsThePlayerForAMoment()
    {
        Enter();
        var ball =
            PoolConfig.getSpecs(PoolIds.POOLED_FREEZING_BULLET)!.template!.Create(level.player!.transform.position + new Vector3(0, 1, 3))
                .Get<BulletHandler>()!;
        ball.init(10, 0, new Hit(5));
        // The bullet is given the player as its target, so the test doesn't depend on how it was
        // aimed.
        ball.setTarget(level.player);
        PlayUntil(() => level.player.Get<StatusEffectHandler>()!.isEffectActive(StatusEffectIds.STATUS_FROZEN));
        // D is pressed only once he is frozen and is not released, so the same key shows first
        // that he is held and then that he is free again.
        Input.Set(Key.D, true);
        var held = level.player.transform.position;
        RunSeconds(0.3f);
        Assert.Equal(0, Vector3.Distance(held, level.player.transform.position), 0.05f);

        PlayUntil(() => Vector3.Distance(held, level.player.transform.position) > 1);
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable());
    }
}
