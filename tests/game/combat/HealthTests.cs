/*
 * Pins down how a HealthHandler answers hits: the bounds of its health, what its listeners hear,
 * invulnerability, death and reuse, and what the screen shows of it in bars, numbers, bodies and
 * effects. Actor builds a victim, with 50 health by default, and Hit hurts it, or heals it when
 * the amount is negative and the type is TYPE_HEAL. A test that hits an actor runs at least one
 * frame between building it and the first hit. Displays, fades and pools only advance with time,
 * so their tests run further frames or seconds before they look.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Presentation;

namespace Grimsquad.Tests.Combat;

public sealed class HealthTests : CombatFixture
{
    [Fact]
    public void HitsHurtAndHealsHealWithinBounds()
    {
        var actor = Actor(default);
        int attacks = 0;
        actor.attackedCallback += _ => attacks++;
        RunFrames(1);
        // Health falls from 50 to 30, and the heal of 100 then stops at the full 50.
        Hit(actor, 20);
        Hit(actor, -100, DamageType.TYPE_HEAL);
        Assert.Equal(50, actor.getHealth());
        Assert.Equal((20, 1), (actor.getTotalDamage(), attacks)); // healing is neither damage nor an attack

        actor.setMinHealth(5);
        // The minimum is a floor even for a hit far above the health that is left.
        Hit(actor, 1000);
        Assert.Equal(5, actor.getHealth());
        // Once the game no longer runs, health stands still for heals too; this one would
        // otherwise lift it from 5 to 15.
        level.gameRunning = false;
        Hit(actor, -10);
        Assert.Equal(5, actor.getHealth());
    }

    [Fact]
    public void ListenersCanChangeTheDamageOfAHit()
    {
        var actor = Actor(default);
        RunFrames(1);
        int told = 0;
        actor.attackedCallback += _ => told++;
        // The listener sets the damage to 0 before it is taken from health or added to the total,
        // yet the attack itself is still told.
        actor.onHitAction += Absorb;
        Hit(actor, 20);
        Assert.Equal((50, 0, 1), (actor.getHealth(), actor.getTotalDamage(), told));
        Hit(actor, 20, DamageType.TYPE_AOE);
        Assert.Equal(1, told); // blasts have no attacker

        // The damage is passed by reference, which is how a listener's change reaches the handler.
        static void Absorb(SceneObject? attacker, ref float damage) => damage = 0;
    }

    [Fact]
    public void EachHitIsToldOnceWithWhatItHasDoneBeforeTheVictimDies()
    {
        var actor = Actor(default);
        RunFrames(1);
        List<string> told = [];
        // A report holds both the damage asked for and the health really lost. The heal of 100
        // costs -20 because only 20 was missing, the shielded hit costs 0, and the hit of 99 costs
        // the 50 that were left.
        actor.wasHit += (in HitReport report) => told.Add($"{report.damage} cost {report.lost}, fatal: {report.isFatal}");
        // Writes into the same list as the reports, so the final comparison also proves that the
        // fatal hit is told before the death.
        actor.addOnDeathCallback(_ => told.Add("dead"));
        Hit(actor, 20);
        Hit(actor, -100, DamageType.TYPE_HEAL);
        actor.SetGodMode(true, "shield");
        Hit(actor, 5);
        actor.SetGodMode(false, "shield");
        Hit(actor, 99);
        Assert.Equal(["20 cost 20, fatal: False", "-100 cost -20, fatal: False", "5 cost 0, fatal: False", "99 cost 50, fatal: True",
            "dead"], told);
    }

    [Fact]
    public void TheGroundBehindHealthLightsUpForHitsAndHealingButNotForSlowRecovery()
    {
        var actor = Actor(default);
        RunFrames(1);
        Image light = null!;
        _ = new SceneObject("Plate", plate =>
        {
            light = plate.AddRect<Image>("Light", Place.Fill());
            plate.Add<HealthAlarm>(alarm => (alarm.health, alarm.light) = (actor, light));
        });
        RunFrames(2);
        Assert.Equal(0, light.color.a);
        Hit(actor, 20);
        RunFrames(2);
        // Damage lights the plate more red than green, healing the other way round.
        Assert.True(light.color.a > 0.5f && light.color.r > light.color.g);
        // Lets the light go out, so that the next one can only come from the heal.
        RunSeconds(1);
        Assert.Equal(0, light.color.a);
        Hit(actor, -10, DamageType.TYPE_HEAL);
        RunFrames(2);
        Assert.True(light.color.a > 0.3f && light.color.g > light.color.r);
        RunSeconds(1);
        // Health is at 40 here, so each heal of 0.01 has room to work. The 60 of them add 0.6, and
        // none may light the plate.
        for (int frame = 0; frame < 60; frame++)
        {
            Hit(actor, -0.01f, DamageType.TYPE_HEAL);
            RunFrames(1);
            Assert.Equal(0, light.color.a);
        }
    }

    [Fact]
    public void TheBarFollowsDamageThatComesInEachFrame()
    {
        var actor = Actor(default);
        RunFrames(1);
        new SceneObject("Gas").Add<Gas>().victim = actor;
        var bar = actor.healthBar = new SceneObject("Bar").Add<HealthBar>();
        actor.reset();
        // The gas takes 0.5 in each frame, about 30 in all, which leaves some 40 percent of the 50
        // health. The bar may differ from that by 0.05 at most.
        RunFrames(60);
        Assert.True(actor.getHealthPercentage() < 0.5f);
        Assert.Equal(actor.getHealthPercentage(), bar.fillAmount, 0.05f);
    }

    [Fact]
    public void OnlyEnemiesHitByThePlayerShowTheirHealthAndInABrawlOnlyHisTarget()
    {
        level.player = Actor(default, side: HealthType.TYPE_FRIENDLY).sceneObject;
        var (victim, target) = (Actor(new(3, 0, 0)), Actor(new(0, 0, 1), configure: static actor => actor.Add<Figure>()));
        // The mark makes this enemy the player's target, which matters once there is a brawl.
        target.Get<Figure>()!.isMarked = true;
        var (bar, targetsBar) = (Show(victim), Show(target));
        RunFrames(2);
        Hit(victim, 10);
        Hit(target, 10);
        RunFrames(2);
        // A scale of 1 means that the bar is shown, 0 that it is hidden. Two enemies are not yet a
        // brawl, so both are shown.
        Assert.Equal((1, 1), (bar.localScale.X, targetsBar.localScale.X));
        var mate = Actor(new(9, 0, 0), side: HealthType.TYPE_FRIENDLY).sceneObject;
        // Goes to getHit directly, as this hit needs a comrade as its origin. It takes the
        // victim's bar away, though the player had hit the victim before.
        victim.getHit(new Hit(1) { from = mate, isFromGear = true }); // his grenade
        RunFrames(2);
        Assert.Equal((0, 1), (bar.localScale.X, targetsBar.localScale.X));

        Hit(victim, 10);
        // With a third enemy close to the player it is a brawl, so the new hit on the victim does
        // not bring its bar back and only the marked target keeps one.
        Actor(new(-1, 0, 0));
        RunFrames(2);
        Assert.Equal((0, 1), (bar.localScale.X, targetsBar.localScale.X));

        // Builds a display for the owner and returns its rectangle, whose scale the test reads.
        // The element is caught in the callback, which has run by the time Create returns.
        static RectTransform Show(HealthHandler owner)
        {
            HealthBarElement element = null!;
            Canvas.Create("Displays", canvas => element = canvas.AddRect<HealthBarElement>("Display", Place.Center(0, 0)));
            element.healthBase = element.sceneObject.AddChild("Health", static _ => { });
            element.assignOwner(owner.sceneObject);
            return element.rectTransform;
        }
    }

    [Fact]
    public void InvulnerabilityLastsUntilAllGrantsHaveEnded()
    {
        var actor = Actor(default);
        RunFrames(1);
        Hit(actor, 10);
        // Grants are kept apart by their names: this one ends by itself after a second, the next
        // one lasts until it is taken back.
        actor.SetGodMode(true, "potion", 1);
        actor.SetGodMode(true, "story");
        Hit(actor, 10);
        // Healing still works under a grant: 50 - 10 = 40, the blocked hit changes nothing, and 5
        // more make 45.
        Hit(actor, -5, DamageType.TYPE_HEAL);
        Assert.Equal(45, actor.getHealth());
        // The potion's second is over, so only the story's grant still protects.
        RunSeconds(1.1f);
        Assert.True(actor.getGodMode());
        actor.SetGodMode(false, "story");
        Hit(actor, 10);
        Assert.Equal(35, actor.getHealth());
    }

    [Fact]
    public void ADeathIsReportedOnceWithTheWeaponOrGear()
    {
        var gear = new SceneObject("Turret",
            turret => turret.Add<AttackIdentifier>(mark => mark.AttackSkillId = Grimsquad.Content.VantorSkills.Turret));
        var actor = Actor(default);
        List<string> heard = [];
        actor.addOnDeathCallback(Hear);
        // Registering the same callback again must not make it heard twice.
        actor.addOnDeathCallback(Hear);
        level.onEnemyDeath += (_, hit) => heard.Add($"{hit.from?.name} {hit.credit} {hit.isFromGear}");
        RunFrames(1);

        actor.getHit(new Hit(99) { from = gear, push = Vector3.UnitX, isFromGear = true });
        // A hit on the dead must not report a second death.
        Hit(actor, 99);
        // The actor's own callback comes before the level's event. The hit names no source, so its
        // credit is taken from the identifier on the turret.
        Assert.Equal(["Actor", "Turret TURRET True"], heard);
        Assert.True(actor.isDead());

        // A local function gives an equal delegate each time it is passed, as the double
        // registration needs; two separate lambdas would count as different callbacks.
        void Hear(SceneObject dead) => heard.Add(dead.name);
    }

    [Fact]
    public void AUnitThatIsRemovedIsNoKillButCountsForStars()
    {
        level.player = new SceneObject("Player");
        int forStars = 0;
        level.AIKillCallback += () => forStars++;
        var unit = Actor(default, configure: static unit => unit.Add<AIHandler>(mind => mind.enemyId = EnemyIds.ENEMY_ZOMBIE_PLAIN));
        RunFrames(1);
        // The player has hurt the unit, so there is somebody to whom a kill could be credited.
        Hit(unit, 1, attacker: level.player);
        // Read before the removal, which must lower the count by exactly one.
        int present = game.run.enemySpawnCount;
        unit.Get<AIHandler>()!.kill(playDeathSound: false, recordDeath: false);
        Assert.Equal((0, 1, present - 1), (player.totalKills, forStars, game.run.enemySpawnCount));
    }

    /// <summary>
    /// The source string is ASSAULT_RIFLE in each case, while the weapon id stays what the hit
    /// named. Only NOT_SET is replaced by the rifle there too.
    /// </summary>
    [Theory]
    [InlineData(WeaponIds.SCRAP_SWORD, WeaponIds.SCRAP_SWORD)]
    [InlineData(WeaponIds.SHOTGUN, WeaponIds.SHOTGUN)]
    [InlineData(WeaponIds.NOT_SET, WeaponIds.ASSAULT_RIFLE)]
    public void KillsWithoutGearKeepTheirWeaponButCountUnderTheLeadersGun(WeaponIds weapon, WeaponIds counted)
    {
        var actor = Actor(default);
        RunFrames(1);
        actor.getHit(new Hit(99) { weapon = weapon });
        Assert.Equal(("ASSAULT_RIFLE", counted), (actor.getFatalHitSourceStringId(), actor.getFatalHitWeaponId()));
    }

    [Fact]
    public void APooledActorReturnsWithFullHealthAndWithoutListeners()
    {
        var actor = Actor(default);
        int deaths = 0, disables = 0;
        // With the generic death the actor is switched off when it dies, as a pooled object has to
        // be.
        actor.useGenericDeath = true;
        actor.addOnDeathCallback(_ => deaths++);
        actor.addOnDisableCallback(() => disables++);
        RunFrames(1);
        Hit(actor, 99);
        Assert.False(actor.sceneObject.activeSelf);

        // The reset restores health and drops the listeners, so whoever takes the actor next
        // starts afresh.
        actor.reset();
        actor.sceneObject.SetActive(true);
        Assert.Equal(50, actor.getHealth());
        Hit(actor, 99);
        // Both counts stay at 1 after two deaths, so the second one reached no old listener.
        Assert.Equal((1, 1), (deaths, disables));
    }

    [Fact]
    public void HitsInARowAreShownAsOneNumber()
    {
        var actor = Actor(default);
        actor.displayDamage = true;
        RunFrames(1);
        Hit(actor, 1.25f);
        RunFrames(1);
        var text = Scenes.Find<FloatingTextDisplayer>()!.Get<WorldText>()!;
        Assert.Equal("12", text.text); // halves to even
        // Numbers show ten times the damage. The second hit adds to the same text: 1.25 + 2 = 3.25
        // gives 32.5, shown as 32.
        Hit(actor, 2);
        PlayUntil(() => text.text == "32", seconds: 1);
        PlayUntil(() => !text.sceneObject.activeSelf);
    }

    [Fact]
    public void ATextRisesAndFadesAndGoesBackToItsPool()
    {
        var text = PoolConfig.Take(PoolIds.POOLED_FLOATING_TEXT_DISPLAYER)!.Get<FloatingTextDisplayer>()!;
        text.ShowText(Vector3.Zero, "+1", Color.White.WithAlpha(0.5f), floatingAnimation: true, floatingTime: 0.75f, punchScale: 2);
        // The text starts opaque although the colour passed in has an alpha of 0.5.
        Assert.Equal(1, text.Get<WorldText>()!.color.a);
        // This is half of the 0.75 seconds. The text began at height 0, so its height is the
        // distance it has risen.
        RunSeconds(0.375f);
        Assert.Equal(1, text.transform.position.Y, 0.05f);
        Assert.Equal(0.71f, text.Get<WorldText>()!.color.a, 0.03f);
        // Brings the total to 0.775 seconds, just past the floating time, when the text must be
        // inactive again.
        RunSeconds(0.4f);
        Assert.False(text.sceneObject.activeSelf);
    }

    [Fact]
    public void NumbersOfVictimsWhoStandTogetherAreShownAboveEachOther()
    {
        // The camera must not follow the rigs, or it would leave the place that the test gives it.
        var eye = new SceneObject("Eye", static eye => eye.Add<Camera>(static lens => lens.followsRigs = false));
        eye.transform.position = new Vector3(0, 12, -12);
        eye.transform.LookAt(Vector3.UnitY);
        HealthHandler[] victims = [Actor(default), Actor(new Vector3(0.1f, 0, 0))];
        foreach (var victim in victims)
            victim.displayDamage = true;
        RunFrames(1);
        foreach (var victim in victims)
            Hit(victim, 3);
        RunFrames(10);
        List<WorldText> texts = [];
        Scenes.FindAll(texts);
        // Demands exactly two texts, both visible, so neither number may be merged with the other
        // or hidden because of it.
        Assert.Equal([true, true], texts.Select(static text => text.color.a > 0));
    }

    [Fact]
    public void EachVictimOfABlastShowsItsOwnNumber()
    {
        var (one, other) = (Actor(default), Actor(new Vector3(2, 0, 0)));
        one.displayDamage = other.displayDamage = true;
        RunFrames(1);
        Hit(one, 3);
        Hit(other, 4);
        RunFrames(1);
        Assert.Equal(["30", "40"], Shown());
        // Gives the first numbers time to go. The next hit must then show 40 alone, not a sum of
        // 80 and not the old 30 again.
        RunSeconds(2);
        Hit(other, 4);
        RunFrames(1);
        Assert.Equal(["40"], Shown());

        // Leaves out inactive texts, as they may be waiting in the pool, and sorts the rest so
        // that the order in the scene doesn't matter.
        static string[] Shown()
        {
            List<WorldText> texts = [];
            Scenes.FindAll(texts);
            return [.. texts.Where(static text => text.isActiveAndEnabled).Select(static text => text.text).Order()];
        }
    }

    [Fact]
    public void DamageNumbersInACrowdDoNotOverlapAndStayOverTheirVictims()
    {
        // The camera looks along z, so that x and y are directions of the picture.
        new SceneObject("Eye",
            static eye => eye.Add<Camera>(static lens => lens.followsRigs = false)).transform.position = new Vector3(0, 3, -20);
        // The actors stand only 0.3 apart, so their numbers compete for room. With 5000 health
        // none of them dies: the hardest hit is 17 * 85 + 1 = 1446, and each is struck twice.
        HealthHandler[] actors = [.. Enumerable.Range(0, 9).Select(static i => Actor(new Vector3(i * 0.3f, 0, 0), health: 5000))];
        foreach (var actor in actors)
            actor.displayDamage = true;
        RunFrames(1);
        int most = 0;
        for (int frame = 0; frame < 150; frame++)
        {
            // Strikes the next actor every fifth frame, 18 hits in all, and leaves the last 60
            // frames for the numbers to fade. The growing damage makes the texts wider, from 10 up
            // to 14460.
            if (frame < 90 && frame % 5 == 0)
                Hit(actors[frame / 5 % actors.Length], 17 * frame + 1);
            RunFrames(1);
            List<WorldText> texts = [];
            Scenes.FindAll(texts);
            texts.RemoveAll(static text => !text.isActiveAndEnabled || text.color.a <= 0);
            most = Math.Max(most, texts.Count);
            for (int i = 0; i < texts.Count; i++)
            {
                // A number may give way upwards but not sideways, or it would no longer stand over
                // its victim.
                Assert.Contains(actors, actor => MathF.Abs(actor.transform.position.X - texts[i].transform.position.X) < 0.001f);
                // Compares each pair once. Two rectangles are clear of each other when their
                // centres are at least the sum of their half sizes apart along x or along y.
                for (int j = 0; j < i; j++)
                {
                    var way = texts[i].transform.position - texts[j].transform.position;
                    var room = texts[i].halfSize + texts[j].halfSize;
                    Assert.True(MathF.Abs(way.X) >= room.X || MathF.Abs(way.Y) >= room.Y,
                        $"{texts[i].text} touches {texts[j].text} in frame {frame}");
                }
            }
        }
        // The lower bound proves that there was a crowd to sort out, the upper one that the
        // picture isn't flooded with numbers.
        Assert.InRange(most, 3, 5);
    }

    /// <summary>
    /// The throw depends on the cause and not just on the push: the same 5000 carries a body 280
    /// ahead with the launcher but 120 with the grenade. The push of 1000 in the last row doesn't
    /// lift it at all.
    /// </summary>
    [Theory]
    [InlineData(WeaponIds.GRENADE_LAUNCHER, "", 5000, 67.2f, 280)]
    [InlineData(WeaponIds.NOT_SET, "GRENADE", 5000, 48, 120)]
    [InlineData(WeaponIds.NOT_SET, "", 1000, 0, 16)]
    public void ABodyIsThrownByTheFatalHit(WeaponIds weapon, string source, float force, float up, float ahead)
    {
        var body = new SceneObject("Body").Add<AddExplosionForce>();
        // A hit that names no weapon is passed as one by gear.
        bool isByGear = weapon == WeaponIds.NOT_SET;
        body.SetFatalHitPower(new Hit(1) { push = new Vector3(0, 0, force), source = source, weapon = weapon, isFromGear = isByGear });
        Assert.Equal(up, body.GetPush().Y, 0.01f);
        Assert.Equal(ahead, body.GetPush().Z, 0.01f);
    }

    [Fact]
    public void TheDeadSinkSoonerWhereManyLie()
    {
        Assert.Equal(2, BodiesLeftOf(2));
        // The count covers the whole scene, so the bodies of the last call must be gone before the
        // next.
        RunSeconds(6);
        Assert.Equal(1, BodiesLeftOf(2, apart: 0.5f)); // no body lies on another
        RunSeconds(6);
        Assert.Equal(0, BodiesLeftOf(30));
        Assert.Equal(30, BodiesLeftOf(30, apart: 0.5f, isVictory: true)); // the film of the ending shows them

        // Kills the given number of actors in one frame and returns how many bodies still lie
        // there two seconds later.
        int BodiesLeftOf(int count, float apart = 2, bool isVictory = false)
        {
            List<HealthHandler> actors = [];
            for (int i = 0; i < count; i++)
                actors.Add(Actor(new Vector3(i % 6, 0, i / 6) * apart));
            RunFrames(1);
            foreach (var actor in actors) // all by the same blast
            {
                actor.useGenericDeath = true;
                Hit(actor, 99);
            }
            // The victory comes after the deaths but before the two seconds in which the bodies
            // would sink.
            if (isVictory)
                level.NoticeVictory();
            RunSeconds(2);
            List<Corpse> bodies = [];
            Scenes.FindAll(bodies);
            return bodies.Count(static body => body.isActiveAndEnabled);
        }
    }

    [Fact]
    public void AVictoryHidesAllWarningsButNoOtherRings()
    {
        // The rings differ only in the sign that sets them up, so the sign alone decides which of
        // them is silenced.
        var (danger, other) = (Ring(GroundSigns.MarkDanger), Ring(GroundSigns.MarkGear));
        Assert.False(danger.isSilenced);
        level.NoticeVictory();
        Assert.Equal((true, false), (danger.isSilenced, other.isSilenced));

        static GroundRing Ring(Action<GroundRing> sign) => new SceneObject("Ring").Add(sign);
    }

    [Fact]
    public void DeathEffectsFromThePoolTakeTheSizeOfTheirVictim()
    {
        Assert.Equal([6, 6, 6, 6], Sizes(6));
        // Lets the first four effects return to the pool. Any still active would be counted in the
        // next call and bring in a size of 6.
        RunSeconds(5);
        Assert.Equal([3, 3, 3, 3], Sizes(3)); // reuses the same effects from the pool

        static float[] Sizes(float wanted)
        {
            for (int i = 0; i < 4; i++)
            {
                var actor = Actor(default);
                (actor.useGenericDeath, actor.deathEffect, actor.deathEffectScale) = (true, PoolIds.POOLED_SMOKE_CLOUD, wanted);
                RunFrames(1);
                Hit(actor, 99);
            }
            // The result has one entry per active effect, so its length also proves that each of
            // the four deaths had its own.
            List<ScaleableEffect> clouds = [];
            Scenes.FindAll(clouds);
            return [.. clouds.Where(static cloud => cloud.isActiveAndEnabled).Select(static cloud => cloud.transform.localScale.X)];
        }
    }

    [Fact]
    public void APooledActorNoLongerBurns()
    {
        var actor = Actor(default);
        RunFrames(2);
        Burning.SetOn(actor.sceneObject, 20, 2, level.sceneObject);
        // Waits for the first damage, to be certain that the fire burns before the actor is put
        // away.
        PlayUntil(actor.hasTakenDamage);
        actor.sceneObject.SetActive(false);
        RunSeconds(1);
        actor.reset();
        actor.sceneObject.SetActive(true);
        // A fire that had survived the reset would have time to hurt again here and pull health
        // below 50.
        RunSeconds(1);
        Assert.Equal(50, actor.getHealth());
    }

    [Fact]
    public void BystandersSufferLittleFromBurningGroundButAllOfTheFireThatABlowSets()
    {
        var bystander = Actor(default, configure: static actor => actor.Add<BystanderHealth>(static health => health.healthBase = 50));
        RunFrames(1);
        // Fire as the means costs a bystander 3 of the 10, so 47 remain. The next hit has fire as
        // its damage type and costs the full 10.
        bystander.getHit(new Hit(10) { means = Means.Fire });
        Assert.Equal(47, bystander.getHealth(), 0.01f);
        Hit(bystander, 10, DamageType.TYPE_FIRE);
        Assert.Equal(37, bystander.getHealth(), 0.01f);
    }

    /// <summary>Hurts in each frame, before the bar is updated.</summary>
    private sealed class Gas : Component
    {
        /// <summary>
        /// Must be set before the next frame, as Update uses it without a check.
        /// </summary>
        public HealthHandler victim = null!;

        protected override void Update() => victim.getHit(new Hit(0.5f, DamageType.TYPE_POISON));
    }
}
