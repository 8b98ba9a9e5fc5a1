/*
 * Follows gear from a key press, a click on its slot or a gamepad button to the place where it
 * takes effect. Most tests enter with gear in the slots, place enemies, move the pointer or the
 * sticks, press, let frames run and release; a held press shows the aim, and its release throws.
 * The outcome is read from damage, from the slot's cooldown, from the SelfExploder in the scene or
 * from the player's aim indicator. The player starts at the origin, so coordinates serve as
 * distances.
 */
using Grimsquad.Combat;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests gear that is thrown, and how the player aims it.</summary>
public sealed class ThrownGearTests : GearFixture
{
    [Theory]
    [InlineData(false, -7, false)]
    [InlineData(false, 7, true)]
    [InlineData(true, -7, false)]
    [InlineData(true, 7, true)]
    public void AnyPressThrowsAtThePointerWhileTheMouseAims(bool isLong, float pointedAt, bool hitsOther)
    {
        EnterWith(EquipmentIds.GRENADE);
        // The nearest enemy stands at 6 and the other at 7, in another direction. Pointing at -7,
        // where nobody is, must hurt neither, which shows that the throw doesn't fall back to the
        // nearest one.
        HealthHandler nearest = Actor(new(0, 0, 6), 1000), other = Actor(new(7, 0, 0), 1000);
        RunFrames(5);
        Point(new(pointedAt, 0, 0));
        RunFrames(2);
        if (isLong)
            Hold(Key.Digit1);
        else
            Click(Key.Digit1);
        RunSeconds(3);
        Assert.Equal((false, hitsOther), (nearest.hasTakenDamage(), other.hasTakenDamage()));
    }

    /// <summary>Neither click moves the player or fires the gun, and a second click on the slot puts the grenade back.</summary>
    [Theory]
    [InlineData(ControlsType.CONTROLS_TAP, false)]
    [InlineData(ControlsType.CONTROLS_TAP, true)]
    [InlineData(ControlsType.CONTROLS_STICK_ATTACK_BUTTON, false)]
    public void AClickOnTheSlotLetsTheNextClickThrow(ControlsType controls, bool isPutBack)
    {
        EnterWith(EquipmentIds.GRENADE);
        player.controlsType = controls;
        RunFrames(5);
        ClickSlot();
        if (isPutBack)
            ClickSlot();
        // The pointer still rests on the slot after ClickSlot, so it has to be moved to the field
        // before the next click.
        Point(new(7, 0.1f, 0));
        // After a put-back no button is pressed, so a grenade in the scene could only come from
        // the clicks on the slot.
        if (!isPutBack)
            Input.Set(PointerButton.Left, true);
        RunSeconds(0.4f);
        Assert.Equal(0, (level.player!.transform.position with { Y = 0 }).Length(), 0.1f);
        // Shots holds grenades as well as bullets; a shot without a SelfExploder is a bullet.
        Assert.DoesNotContain(Shots(), static shot => shot.Get<SelfExploder>() == null);
        var grenade = Scenes.Find<SelfExploder>();
        Assert.Equal(isPutBack, grenade == null);
        // The movement vector carries the distance as well as the direction: a throw from the
        // origin to x = 7 has an X of about 7.
        if (grenade != null)
            Assert.Equal(7, grenade.Get<MovementHandler>()!.movementVector!.Value.X, 0.3f);
    }

    [Fact]
    public void AKeyThatFollowsAClickOnTheSlotThrowsAndLeavesTheGunReady()
    {
        EnterWith(EquipmentIds.GRENADE);
        RunFrames(5);
        ClickSlot();
        Point(new(7, 0.1f, 0));
        Click(Key.Digit1);
        PlayUntil(static () => Scenes.Find<SelfExploder>() != null);
        // The key has used up the aim that the slot click began, so this button press must fire a
        // bullet instead of throwing again.
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => Shots().Exists(static shot => shot.Get<SelfExploder>() == null));
    }

    /// <summary>
    /// Moves the pointer onto the first slot and lets a frame pass before the click, so that the
    /// click falls on the slot. The pointer stays there afterwards.
    /// </summary>
    private void ClickSlot()
    {
        Input.MovePointer(Slot(0).face!.rectTransform.screenRect.center);
        RunFrames(1);
        Click();
        RunFrames(2);
    }

    [Fact]
    public void AShortPressWithoutAMouseThrowsAtTheNearestLivingEnemy()
    {
        EnterWith(EquipmentIds.GRENADE);
        // The dead enemy is nearest at 3, the living one follows at 4, and two stand together at
        // 7. Only the one at 4 may be hurt, so neither a corpse nor a larger group draws the
        // throw.
        HealthHandler nearest = Actor(new(0, 0, -4), 1000), dead = Actor(new(-3, 0, 0));
        HealthHandler[] group = [Actor(new(7, 0, 0), 1000), Actor(new(7, 0, 2), 1000)];
        Hit(dead, 1000);
        RunFrames(5);
        Click(Key.Digit1);
        RunSeconds(3);
        Assert.True(nearest.hasTakenDamage());
        Assert.All(group, static enemy => Assert.False(enemy.hasTakenDamage()));
    }

    /// <summary>Near the edge of the picture, the pointer moves the view at other times.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void ThePlaceThatGearIsAimedAtStaysUnderThePointer(bool isWalking)
    {
        EnterWith(EquipmentIds.GRENADE);
        RunSeconds(3);
        // At nine tenths of the width the pointer is close enough to the edge to move the view,
        // which is what holding the key has to prevent.
        Input.MovePointer(new(0.9f * Screen.width, 0.5f * Screen.height));
        RunFrames(1);
        Input.Set(Key.Digit1, true);
        Input.Set(Key.W, isWalking);
        RunFrames(3);
        // The pointer itself doesn't move from here on, so a difference between the two places on
        // the ground comes from the camera.
        var before = Pointed();
        RunSeconds(isWalking ? 0.4f : 3);
        Assert.Equal(0, Vector3.Distance(before, Pointed()), 0.1f);

        static Vector3 Pointed() => Camera.main!.ScreenToRay(Input.pointer).TryMeetHeight(0, out var place) ? place : default;
    }

    /// <summary>The crosshair is there for some seconds after the mouse has moved.</summary>
    [Fact]
    public void AThrowWhileTheGunAimsItselfGoesToThePointer()
    {
        EnterWith(EquipmentIds.GRENADE);
        // The held key makes the gun aim at this enemy ahead, while the pointer lies to the left;
        // the throw must follow the pointer.
        Actor(new(0, 0, 7), 100000);
        Point(new(-8, 0, 0));
        Input.Set(Key.Space, true);
        RunSeconds(0.5f);
        Click(Key.Digit1);
        RunFrames(3);
        var way = Scenes.Find<SelfExploder>()!.Get<MovementHandler>()!.movementVector!.Value;
        // X must be negative and outweigh Z, which means that the grenade flies within 45 degrees
        // of the negative x axis.
        Assert.True(way.X < -MathF.Abs(way.Z));
    }

    /// <summary>The mouse points at where they are now.</summary>
    [Theory]
    [InlineData(1.5f, false)]
    [InlineData(4, false)]
    [InlineData(8, false)]
    [InlineData(4, true)]
    [InlineData(9, true)]
    public void AShortPressHitsEnemiesWhoComeNearerMeanwhile(float distance, bool isPointed)
    {
        EnterWith(EquipmentIds.GRENADE);
        // The hunters come right up to the player, who has to survive until the grenade bursts.
        health.SetGodMode(true, "Test");
        // Range takes a start and a count, so side runs through -1, 0 and 1 and the hunters walk
        // abreast.
        SceneObject[] group = [.. Enumerable.Range(-1, 3).Select(side => Hunter(new(side, 0, distance)))];
        RunSeconds(1);
        if (isPointed)
            Point(group[1].transform.position);
        Click(Key.Digit1);
        RunSeconds(1.5f);
        // The whole row has to be hit although it has moved on since the press, so a throw at the
        // places where they stood may fall behind them.
        Assert.All(group, static enemy => Assert.True(enemy.Get<HealthHandler>()!.hasTakenDamage()));
    }

    /// <summary>A place out of reach stands for the farthest one in its direction.</summary>
    [Theory]
    [InlineData(7.5f, 7.5f)]
    [InlineData(13, 9)]
    public void APressShowsAtOnceWhereTheGrenadeLandsAndANearerGroupChangesNothing(float pointedAt, float landsAt)
    {
        EnterWith(EquipmentIds.GRENADE);
        // These hunters stand nearer than the pointer and would attract a throw that looked for
        // enemies by itself.
        foreach (int side in (int[])[-1, 0, 1])
            Hunter(new(side, 0, 5));
        Point(new(0, 0.1f, pointedAt));
        Input.Set(Key.Digit1, true);
        RunFrames(2);
        var shown = level.player!.Get<PlayerController>()!.AimIndicatorSkill!;
        Assert.Equal((true, Slot(0).effectRadius), (shown.blasts[0].sceneObject.activeInHierarchy, shown.blasts[0].radius));
        // The reach is 9: a pointer at 7.5 is taken as it is, and one at 13 is pulled back to 9.
        Assert.Equal(landsAt, shown.landing.transform.position.Z, 0.2f);
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable()); // a short press doesn't stop the gun
        Input.Set(Key.Digit1, false);
        RunFrames(3);
        Assert.False(shown.blasts[0].sceneObject.activeInHierarchy);
        // The throw has to agree with the landing place that was shown, within the same tolerance.
        Assert.Equal(landsAt, Scenes.Find<SelfExploder>()!.Get<MovementHandler>()!.movementVector!.Value.Z, 0.2f);
    }

    [Fact]
    public void TheAimOfAnAirStrikeShowsTheCircleOfEachBombWhereItExplodes()
    {
        EnterWith(EquipmentIds.AIRSTRIKE);
        Point(new(5, 0.1f, 5));
        Input.Set(Key.Digit1, true);
        RunSeconds(1);
        var shown = level.player!.Get<PlayerController>()!.AimIndicatorSkill!;
        // ToList copies the positions and radii while the aim is still shown. Read lazily after
        // the release, they could have changed.
        var circles = shown.blasts.Select(static blast => (blast.transform.position, blast.radius)).ToList();
        Input.Set(Key.Digit1, false);
        PlayUntil(static () => Scenes.Find<Airstrike>() != null);
        var strike = Scenes.Find<Airstrike>()!;
        // Zip stops at the end of the shorter list, so without this check a missing or surplus
        // circle would go unnoticed.
        Assert.Equal(strike.airStrikeBombExplosions.Length, circles.Count);
        Assert.All(circles.Zip(strike.airStrikeBombExplosions), pair =>
        {
            Assert.Equal(0, Vector3.Distance(pair.First.position, pair.Second.transform.position), 0.2f);
            Assert.Equal(strike.singleExplosionRadius, pair.First.radius);
        });
    }

    [Theory]
    [InlineData(0, true)]
    [InlineData(30, false)]
    public void AHeldKeyShowsTheLandingPlaceWhileTheMouseIsInUse(float restsFor, bool isShown)
    {
        EnterWith(EquipmentIds.GRENADE);
        Point(new(0, 0.1f, 7.5f));
        // The mouse counts as in use right after it has moved, but no longer after 30 seconds of
        // rest; then the same held key shows no landing place.
        RunSeconds(restsFor);
        Input.Set(Key.Space, true);
        Input.Set(Key.Digit1, true);
        RunSeconds(2);
        var shown = level.player!.Get<PlayerController>()!.AimIndicatorSkill!;
        Assert.Equal(isShown, shown.landing.sceneObject.activeInHierarchy);
    }

    /// <summary>A kiosk stands on the way, or a van right before the player.</summary>
    [Theory]
    [InlineData(3.6f, 3)]
    [InlineData(2.1f, 1.5f)]
    public void AGrenadeFliesOverWhatStandsBetweenThePlayerAndItsTarget(float height, float distance)
    {
        EnterWith(EquipmentIds.GRENADE);
        var enemy = Actor(new(0, 0, 8), 1000);
        _ = new SceneObject("Obstacle", obstacle =>
        {
            // Half the height puts the foot of the box on the ground. It is 2 deep, so the kiosk
            // reaches from z = 2 to 4 and the van from 0.5 to 2.5, both in the straight line to
            // the enemy at 8.
            obstacle.transform.position = new Vector3(0, height / 2, distance);
            obstacle.Add<BoxCollider>(box => box.size = new Vector3(3.4f, height, 2));
        });
        RunFrames(5);
        Point(new(0, 0, 8));
        RunFrames(2);
        Click(Key.Digit1);
        RunSeconds(3);
        Assert.True(enemy.hasTakenDamage());
    }

    /// <summary>A wall that is too high stops the grenade. What lets bullets through, such as a fence, lets it through as well.</summary>
    [Theory]
    [InlineData(Layers.Default, 4)]
    [InlineData(Layers.InvisibleCollider, 8)]
    public void TheLandingPlaceIsShownWhereTheGrenadeReallyBursts(int layer, float burstsAt)
    {
        EnterWith(EquipmentIds.GRENADE);
        _ = new SceneObject("Wall", wall =>
        {
            wall.layer = layer;
            // The wall fills z = 4 to 6 up to a height of 20. On the default layer the grenade
            // ends at its front face, at 4; on the other layer it goes on to the pointer, at 8.
            wall.transform.position = new Vector3(0, 10, 5);
            wall.Add<BoxCollider>(static box => box.size = new Vector3(20, 20, 2));
        });
        Point(new(0, 0.1f, 8));
        Input.Set(Key.Digit1, true);
        RunFrames(3);
        Assert.Equal(burstsAt, level.player!.Get<PlayerController>()!.AimIndicatorSkill!.landing.transform.position.Z, 0.4f);
        Input.Set(Key.Digit1, false);
        RunFrames(3);
        var grenade = Scenes.Find<SelfExploder>()!;
        // The burst switches the grenade off, but the reference taken before still gives the place
        // where it ended.
        PlayUntil(() => !grenade.sceneObject.activeSelf);
        Assert.Equal(burstsAt, grenade.transform.position.Z, 0.8f);
    }

    /// <summary>Both take their grenades from the same pool.</summary>
    [Fact]
    public void TheLandingPlaceStaysRightWhenAMateThrowsAGrenadeMeanwhile()
    {
        EnterWith(EquipmentIds.GRENADE);
        var mate = new SceneObject("Mate", static mate =>
        {
            mate.transform.position = new Vector3(-9, 0, 0);
            // The mate only has to own a grenade, so his gun is switched off; it still needs a
            // point from which bullets start.
            mate.Add<PlayerShootingHandler>(static gun => (gun.enabled, gun.bulletSpawn) = (false, gun.transform));
        });
        Point(new(0, 0.1f, 8));
        Input.Set(Key.Digit1, true);
        RunFrames(3);
        EquipmentConfig.getFromPool(EquipmentIds.GRENADE)!.Get<Activatable>()!.setOwner(mate);
        RunFrames(1);
        var aim = level.player!.Get<PlayerController>()!.AimIndicatorSkill!;
        // The first dot of the path must stay within 3 of the player. If the mate's grenade
        // changed the aim, the path would start near him, 9 away.
        Assert.InRange(Vector3.Distance(aim.TrajectoryDots[0].transform.position, level.player.transform.position), 0, 3);
    }

    [Fact]
    public void NothingIsThrownFromTheParachute()
    {
        // Has to be set before EnterWith, so that the player comes down by parachute and the first
        // press falls into the landing.
        lands = true;
        EnterWith(EquipmentIds.GRENADE);
        Click(Key.Digit1);
        Assert.False(Slot(0).isInCooldown());
        // The landing is over by then, and the same press now throws.
        RunSeconds(3.1f);
        Click(Key.Digit1);
        Assert.True(Slot(0).isInCooldown());
    }

    /// <summary>One press throws once, and not at all if it comes much too early.</summary>
    [Theory]
    [InlineData(0.9f, 1)]
    [InlineData(1.3f, 0)]
    public void APressThatComesALittleTooEarlyThrowsAsSoonAsTheGrenadeIsReady(float early, int throws)
    {
        EnterWith(EquipmentIds.GRENADE);
        Click(Key.Digit1);
        Assert.True(Slot(0).isInCooldown());
        RunSeconds(3);
        // Three seconds of the cooldown have passed. Taking off all that is left except early
        // seconds makes the next press come that much too soon.
        Slot(0).ChangeRegenerationValue(Slot(0).getCurrentCooldown() - 3 - early);
        // Read after the first throw, so that only the early press is counted.
        int used = game.run.gearUses[0];
        Click(Key.Digit1);
        // Longer than both waiting times, so a throw that was only postponed by 1.3 seconds would
        // also be seen here.
        RunSeconds(1.5f);
        Assert.Equal(throws, game.run.gearUses[0] - used);
    }

    [Fact]
    public void ThePlayerCanAskForTheBladeWhileHeStillAimsAThrow()
    {
        EnterWith(EquipmentIds.GRENADE);
        Point(new(4, 0, 4));
        Input.Set(Key.Digit1, true);
        // A press counts as aiming once it has been held long enough to lock the gun's own aim;
        // the blade has to be asked for in that state.
        PlayUntil(static () => !TargetAimJoystickHandler.Instance!.GetInteractable());
        Click(Key.Q);
        Assert.False(WeaponSwitchHandler.IsMeleeWeaponEquiped());
        Input.Set(Key.Digit1, false);
        // The wish for the blade is kept during the aim and carried out once the release has ended
        // the throw.
        RunSeconds(0.5f);
        Assert.True(WeaponSwitchHandler.IsMeleeWeaponEquiped());
    }

    [Fact]
    public void ACancelledThrowUsesNothingAndReturnsToTheGun()
    {
        EnterWith(EquipmentIds.GRENADE, EquipmentIds.TURRET);
        Point(new(4, 0, 4));
        Input.Set(Key.Digit1, true);
        PlayUntil(static () => !TargetAimJoystickHandler.Instance!.GetInteractable());
        // While one slot is being aimed, the other is locked; the cancel has to unlock it again.
        Assert.False(Slot(1).Get<SkillSlotAimedButton>()!.GetInteractable());
        // The cancel comes while the key is still down, so the release that follows must not
        // throw.
        Input.Set(PointerButton.Right, true);
        RunFrames(2);
        Input.Set(Key.Digit1, false);
        RunFrames(2);
        Assert.False(Slot(0).isInCooldown());
        Assert.True(TargetAimJoystickHandler.Instance!.GetInteractable());
        Assert.True(Slot(1).Get<SkillSlotAimedButton>()!.GetInteractable());
    }

    [Fact]
    public void AStickInItsMiddleCancelsTheThrow()
    {
        EnterWith(EquipmentIds.GRENADE);
        Input.Set(PadButton.LeftShoulder, true);
        Input.SetSticks(default, new(0, 1));
        RunSeconds(0.5f);
        Assert.True(Slot(0).Get<SkillSlotAimedButton>()!.GetIsAiming());
        // The aiming stick goes back to its middle before the shoulder button is released, and
        // this order is what cancels. The second round below releases with the stick still pushed,
        // and throws.
        Input.SetSticks(default, default);
        RunFrames(2);
        Input.Set(PadButton.LeftShoulder, false);
        RunFrames(2);
        Assert.False(Slot(0).isInCooldown());
        Input.SetSticks(new(-1, 0), default);
        RunSeconds(0.5f);
        var walker = level.player!.Get<ThirdPersonCharacter>()!;
        // The player faces the direction of movement again.
        Assert.Equal(1, Vector3.Dot(walker.transform.forward, walker.GetCurrentMovement()), 0.01f);

        Input.Set(PadButton.LeftShoulder, true);
        Input.SetSticks(default, new(0, 1));
        RunFrames(5);
        Input.Set(PadButton.LeftShoulder, false);
        RunFrames(2);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void AFreezingGrenadeStopsEnemiesForAWhile()
    {
        EnterWith(EquipmentIds.FREEZING_GRENADE);
        var hunter = Hunter(new(0, 0, 8));
        // The hunter is on his way by now, so standing still later can only be the work of the
        // grenade.
        RunSeconds(1.5f);
        Click(Key.Digit1);
        RunSeconds(1.8f);
        Assert.True(hunter.Get<StatusEffectHandler>()!.isEffectActive(StatusEffectIds.STATUS_FROZEN));
        var place = hunter.transform.position;
        RunSeconds(1);
        Assert.Equal(0, Vector3.Distance(place, hunter.transform.position), 0.01f);
        // The frost has to wear off: the hunter must get more than one unit away from the place
        // where he stood.
        PlayUntil(() => Vector3.Distance(place, hunter.transform.position) > 1);
    }

    [Fact]
    public void GearThatIsNotAimedFliesToTheNearestEnemyOrAhead()
    {
        EnterWith();
        var gear = new SceneObject("Drone", static drone =>
        {
            drone.Add<LinearMovementHandler>();
            drone.Add<PlayerSpawned>(static gear => gear.autoTargeting = true);
        }).Get<PlayerSpawned>()!;
        var flight = gear.Get<LinearMovementHandler>()!;
        Send();
        // Nobody is there yet, so the drone has no target and takes the player's own direction.
        Assert.Equal(1, Vector3.Dot(level.player!.transform.forward, flight.getDirectionVector()), 0.05f);
        var nearest = Actor(new(5, 0, 0));
        Actor(new(0, 0, 7));
        RunFrames(2);
        Send();
        Assert.Same(nearest.sceneObject, flight.target);

        // Puts the drone at its single spawn position and activates it. The same object is sent
        // twice, so the second flight must replace the direction of the first.
        void Send()
        {
            gear.transform.position = Assert.Single(gear.getSpawnPosition(default, default));
            gear.activate(-1);
        }
    }

    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AnOrbitalStrikeHurtsWhenItsExplosionIsVisible(int rate)
    {
        EnterWith(EquipmentIds.ORBITAL_STRIKE);
        // Enough health to outlast all three hits, so that each one can be measured.
        var target = Actor(new(0, 0, 8), 10000);
        Click(Key.Digit1);
        List<float> hits = [], pictures = [];
        float health = target.getHealth();
        bool wasLit = false;
        for (int i = 0; i < rate * 10; i++)
        {
            // Each step lasts one frame at the tested rate, so both runs cover ten seconds of
            // play.
            RunFrames(1, 1f / rate);
            if (target.getHealth() < health)
                hits.Add(Time.now);
            health = target.getHealth();
            // A beam or explosion that doesn't exist yet gives null, which counts as not lit.
            bool isLit = Scenes.Find("Orbital beam(Clone)")?.transform.Find("Explosion(Clone)")?.sceneObject.activeInHierarchy == true;
            // Only the change from dark to lit is noted, so an explosion that stays visible for
            // many frames gives one time.
            if (isLit && !wasLit)
                pictures.Add(Time.now);
            wasLit = isLit;
        }
        Assert.Equal(3, hits.Count);
        Assert.Equal(10000 - 3 * 90, health);
        Assert.Equal(1.6f, hits[2] - hits[1], 1.5f / rate);
        // The tolerance is counted in frames: 2.5 of them are about 0.083 seconds at a rate of 30
        // and 0.017 at 144.
        Assert.Equal(hits[0], pictures[0], 2.5f / rate);
    }
}
