/*
 * Exercises the gear slots through the keys that a player would press, and checks healing,
 * cooldowns, hints, kill credit and the loss of found gear. Each test calls EnterWith, which fills
 * the slots, lays the floor and brings the player in; the first item then answers to Digit1. After
 * a click, tests wait for an event or for seconds of game time and read the slot, the health or
 * the hint above the player. Targets that must outlast an explosion get very high health.
 */
using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Combat;

/// <summary>Tests what all gear has in common: when it can be used, what it counts for, and when it is gone.</summary>
public sealed class GearTests : GearFixture
{
    [Theory]
    [InlineData(30)]
    [InlineData(144)]
    public void AHealthPackHealsTheSameAtAnyFrameRate(int rate)
    {
        EnterWith(EquipmentIds.HEALTH_PACK);
        health.setMaxHealth(200);
        health.setHealth(100);
        // The card's value is a percentage of the maximum health. With a value of 30, he would go
        // from 100 to 160.
        float healed = 100 + 200 * game.cards.ValueOf(nameof(EquipmentIds.HEALTH_PACK), 0, SkillUpgradeType.HealIncreaseUpgrade) / 100;
        Click(Key.Digit1, 1 / (float)rate);
        // Five seconds have to be enough for the whole healing at either rate. Three more show
        // that it stops there.
        RunFrames(5 * rate, 1f / rate);
        Assert.Equal(healed, health.getHealth(), 0.01f);
        RunFrames(3 * rate, 1f / rate);
        Assert.Equal(healed, health.getHealth(), 0.01f);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void AHealthPackIsNotUsedAtFullHealth()
    {
        EnterWith(EquipmentIds.HEALTH_PACK);
        Click(Key.Digit1);
        // A refused click costs no cooldown, so the pack can be used as soon as he is hurt.
        Assert.False(Slot(0).isInCooldown());
        Assert.True(level.player!.Get<IngameTextHandler>()!.isSaying(Localizer.text("PLAYER_UNHURT")));
        health.setHealth(1);
        Click(Key.Digit1);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void AHealthPackAlsoHealsProtectedPeopleNearby()
    {
        EnterWith(EquipmentIds.HEALTH_PACK);
        var far = Protected(new(20, 0, 0));
        RunFrames(1);
        // The player himself is unhurt, so the slot can only become urgent because of somebody
        // else, and 20 metres is too far for that.
        Assert.False(Slot(0).face!.isUrgent);
        var near = Protected(new(9, 0, 0)); // as far as one aims
        RunFrames(1);
        Assert.True(Slot(0).face!.isUrgent);
        Click(Key.Digit1);
        RunSeconds(8);
        Assert.True(Slot(0).isInCooldown());
        float share = game.cards.ValueOf(nameof(EquipmentIds.HEALTH_PACK), 0, SkillUpgradeType.HealIncreaseUpgrade) / 100;
        // The share is taken from the person's own maximum: with 30 percent, 10 becomes 40. The
        // one farther away keeps exactly 10.
        Assert.Equal(10 + 100 * share, near.getHealth(), 0.01f);
        Assert.Equal(10, far.getHealth());

        static HealthHandler Protected(Vector3 place)
        {
            var person = Actor(place, 100, HealthType.TYPE_FRIENDLY);
            person.sharesHealthPacks = true;
            person.setMaxHealth(100);
            person.setHealth(10);
            return person;
        }
    }

    /// <summary>Lessons hide gear until they explain it.</summary>
    [Fact]
    public void APlayerWhoHasAGrenadeIsToldThatHeCanAimBeforeHisFirstThrow()
    {
        EnterWith(EquipmentIds.GRENADE);
        // With the slot hidden, ten seconds of pointing at an enemy must not bring the hint. The
        // same situation brings it once the slot is shown.
        Slot(0).sceneObject.SetActive(false);
        Actor(new(0, 0, 7), 100000);
        Point(new(0, 0, 7));
        RunSeconds(10);
        Assert.False(level.player!.Get<IngameTextHandler>()!.isSaying(string.Format(Localizer.text("GEAR_AIM"), "1")));
        Slot(0).sceneObject.SetActive(true);
        PlayUntil(() => level.player!.Get<IngameTextHandler>()!.isSaying(string.Format(Localizer.text("GEAR_AIM"), "1")), seconds: 10);
    }

    /// <summary>The hint comes when the next grenade is ready.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void OnlyAPlayerWhoThrowsWhereNobodyIsIsToldThatHeCanAim(bool hits)
    {
        EnterWith(EquipmentIds.GRENADE);
        var enemy = Actor(new(0, 0, 7), 100000);
        // The miss goes seven metres behind the player, directly away from the enemy.
        Point(hits ? enemy.transform.position : new(0, 0, -7));
        Click(Key.Digit1);
        Assert.True(Slot(0).isInCooldown());
        // The hint is checked only when the cooldown is over, plus a second for it to appear.
        PlayUntil(() => !Slot(0).isInCooldown(), seconds: 30);
        RunSeconds(1);
        Assert.Equal(!hits, level.player!.Get<IngameTextHandler>()!.isSaying(string.Format(Localizer.text("GEAR_AIM"), "1")));
    }

    [Theory]
    [InlineData(7, false)]
    [InlineData(40, true)]
    public void AThrowWithoutTheMouseOnlyTeachesPlayersToThrowIfSomebodyIsInReach(float distance, bool isNews)
    {
        EnterWith(EquipmentIds.GRENADE);
        Actor(new(0, 0, distance), 100000);
        Click(Key.Digit1);
        // The grenade is thrown in both cases. At 7 metres the throw also counts as learnt, while
        // at 40 the lesson remains news.
        Assert.Equal((true, isNews), (Slot(0).isInCooldown(), game.lessons.IsNews("GEAR_AIM")));
    }

    [Fact]
    public void GearThatALessonUnlocksWhileInUseCanBeUsedAgain()
    {
        EnterWith(EquipmentIds.HEALTH_PACK);
        health.setHealth(1);
        Click(Key.Digit1);
        // This does what a lesson does when it unlocks the slot, in the middle of the healing.
        Slot(0).setButtonInteractable(true);
        // The wait covers the cooldown of the first use, so a cooldown seen at the end belongs to
        // the second click.
        RunSeconds(36);
        health.setHealth(1);
        Click(Key.Digit1);
        RunSeconds(3);
        Assert.True(Slot(0).isInCooldown());
    }

    [Fact]
    public void ARevivalMakesAllGearReady()
    {
        EnterWith(EquipmentIds.STIMPACK);
        Click(Key.Digit1);
        RunSeconds(1);
        Slot(0).setButtonInteractable(true);
        var control = Slot(0).Get<SkillSlotAimedButton>()!;
        // One stimpack is in effect, and its button stays locked although the slot has just been
        // unlocked.
        Assert.Equal((1, false), (Slot(0).getInstanceCount(), control.GetInteractable()));
        level.RevivePlayer();
        // The revival has to clear the running instance, the lock and the cooldown together.
        Assert.Equal((0, true, false), (Slot(0).getInstanceCount(), control.GetInteractable(), Slot(0).isInCooldown()));
    }

    [Fact]
    public void AStimpackRestoresTheSpeedWhenItEnds()
    {
        EnterWith(EquipmentIds.STIMPACK);
        var feet = level.player!.Get<TapToMove>()!;
        Click(Key.Digit1);
        RunSeconds(1);
        Assert.Equal(1.25f, feet.getMovementSpeedModifier(), 0.001f);
        Hit(health, 50);
        // While the stimpack works, a hit of 50 does no damage. The same hit after its end does,
        // so both effects are shown to be temporary.
        Assert.False(health.hasTakenDamage());
        RunSeconds(6);
        Assert.Equal(1, feet.getMovementSpeedModifier(), 0.001f);
        Hit(health, 50);
        Assert.True(health.hasTakenDamage());
    }

    [Theory]
    [InlineData(EquipmentIds.GRENADE)]
    [InlineData(EquipmentIds.TURRET)]
    [InlineData(EquipmentIds.MINEFIELD)]
    public void KillsByGearCountForItsCard(EquipmentIds gear)
    {
        EnterWith(gear);
        List<bool> heard = [];
        level.onEnemyDeath += (_, hit) => heard.Add(hit.isFromGear);
        // With one point of health, the first damage kills, and the fatal hit is the gear's.
        var victim = Actor(new(0, 0, 5), 1);
        Click(Key.Digit1);
        if (gear == EquipmentIds.MINEFIELD)
        {
            PlayUntil(static () => Scenes.Find("Mine(Clone)") is { layer: Layers.IgnoreRaycast }); // it is armed
            // The victim is moved next to a mine only once it is armed, since the place where it
            // lands is not fixed here.
            victim.transform.position = Scenes.Find("Mine(Clone)")!.transform.position + new Vector3(1, 0, 0);
        }
        PlayUntil(victim.isDead);
        string card = EquipmentConfig.getSpecs(gear)!.Skill.Id;
        Assert.True(Assert.Single(heard));
        // The kill is credited to the card's id, and no weapon is named, so it can't count for the
        // gun as well.
        Assert.Equal((card, WeaponIds.NOT_SET), (victim.getFatalHitSourceStringId(), victim.getFatalHitWeaponId()));
    }

    [Theory]
    [InlineData(EquipmentIds.AIRSTRIKE, false)]
    [InlineData(EquipmentIds.ORBITAL_STRIKE, true)]
    public void EnemiesThatSurviveAnAirStrikeForgetWhomTheyChase(EquipmentIds gear, bool goOn)
    {
        EnterWith(gear);
        var hunter = Hunter(new(0, 0, 18));
        var body = hunter.Get<HealthHandler>()!;
        // The hunter has to survive the strike, because its target is read afterwards.
        body.setMaxHealth(100_000);
        // It also has to stay where the strike is aimed, or the bombs could miss it.
        hunter.Get<Agent>()!.isStopped = true;
        Slot(0).activated(hunter.transform.position);
        PlayUntil(body.hasTakenDamage);
        // After the airstrike the target is null, whereas after the orbital strike it is still the
        // player.
        Assert.Equal(goOn ? level.player : null, hunter.Get<ChaseAIAction>()!.GetTarget());
    }

    [Fact]
    public void KillsWithTheGrenadeLauncherShortenTheCooldownOfGear()
    {
        // This has to be set before EnterWith, which reads it when it creates the player.
        who = CharacterIds.CHARACTER_GRENADE_LAUNCHER;
        EnterWith(EquipmentIds.GRENADE);
        Click(Key.Digit1);
        PlayUntil(static () => Scenes.Find("Grenade(Clone)") != null);
        // The grenade is gone before the enemy appears, so it can't take part in the kill.
        PlayUntil(static () => Scenes.Find("Grenade(Clone)") == null);
        float before = Slot(0).getCurrentCooldown();
        var enemy = Actor(new(0, 0, 8), 10);
        Point(enemy.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        PlayUntil(enemy.isDead);
        // The kill takes 0.2 off. Time passes while he shoots, yet the tolerance is only 0.001, so
        // this value is not the time that remains.
        Assert.Equal(before - 0.2f, Slot(0).getCurrentCooldown(), 0.001f);
    }

    [Theory]
    [InlineData(EquipmentIds.AIRSTRIKE, 2)]
    [InlineData(EquipmentIds.HAMMER, 4)]
    public void FoundGearDisappearsAfterAFewUses(EquipmentIds gear, int uses)
    {
        // Without gear of his own, the first three slots are empty, and the found item goes to
        // index 3, which is Digit4.
        EnterWith();
        (gear == EquipmentIds.HAMMER ? Armoury.Hammer : Armoury.Airstrike).Create(new(0, 0, -2));
        var enemy = Actor(new(0, 0, gear == EquipmentIds.HAMMER ? 2.5f : 8), 100000);
        PlayUntil(() => Slot(3).sceneObject.activeSelf);
        List<float> healths = [enemy.getHealth()];
        for (int i = 0; i < uses; i++)
        {
            Assert.True(Slot(3).sceneObject.activeSelf);
            // The counter is read before the click: the hammer shows 4, 3, 2 and 1, and disappears
            // after the last use.
            Assert.Equal(uses - i, Slot(3).face!.uses);
            Click(Key.Digit4);
            PlayUntil(() => enemy.getHealth() < healths[^1]);
            // The health is recorded only when the use is completely over, so that late damage
            // isn't mistaken for the next one.
            PlayUntil(() => !Slot(3).isInCooldown() && !level.gear.isAnyItemActive);
            healths.Add(enemy.getHealth());
        }
        Assert.False(Slot(3).sceneObject.activeSelf);
        // The last use must leave him able to move and to shoot, which the shots below confirm.
        Assert.False(level.player!.Get<PlayerController>()!.isFrozen);
        Point(enemy.transform.position + Vector3.UnitY);
        Input.Set(PointerButton.Left, true);
        PlayUntil(() => enemy.getHealth() < healths[^1]);
    }
}
