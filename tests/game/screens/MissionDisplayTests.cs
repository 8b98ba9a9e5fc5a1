/*
 * Starts real missions and checks the displays over the fight: that they don't cover each other,
 * that objective names fit in each language, and that the list of objectives moves on during a
 * fight. The first mission is always started, and two tests skip its lessons and enter the second
 * from there. Since the scene builds up over several frames, tests wait for a condition before
 * they use its objects. Layout is judged by rectangles on the screen and by measured text.
 */
using Grimsquad.Combat;
using Grimsquad.Enemies;
using Grimsquad.Missions;

namespace Grimsquad.Tests.Screens;

public sealed class MissionDisplayTests : WholeGameFixture
{
    /// <summary>In the second mission, the player carries ammunition to a helicopter.</summary>
    [Fact]
    public void ThePanelsOfADeliveryDoNotCoverEachOther()
    {
        StartFirstMission();
        SkipLessons();
        Enter(static () => game.startMission(2));
        PlayUntil(static () => Fight.leader!.Get<CarriedItemsHandler>() != null);
        // From here on, everything that could share the screen is made visible at once: a carried
        // item, the clock, the notice of a finished objective and a lent grenade.
        Fight.leader!.Get<CarriedItemsHandler>()!.AddItem(new SceneObject("Goods"));
        var delivery = Scenes.Find<HeliObjectivePanelHandler>()!;
        delivery.ShowClock(true);
        MissionController.Instance!.ObjectivePopupComplete!.sceneObject.SetActive(true);
        LevelController.Instance!.gear.Lend(EquipmentIds.GRENADE);
        RunSeconds(2);
        List<GearSlot> gear = [];
        Scenes.FindAll(gear);
        Assert.Equal(4, gear.Count);
        RectTransform[] panels =
        [
            delivery.ElementsWrapperRef, (RectTransform)delivery.clock.transform,
            .. from name in (string[])["Objectives", "Carried items", "Collected COINS", "Pause", "Magazine", "Weapon switch", "Health",
                "Completion"]
                select (RectTransform)Scenes.Find(name)!.transform,
            .. from slot in gear select slot.rectTransform,
        ];
        // A hidden panel could not prove anything about overlaps, so each must be active.
        Assert.All(panels, static panel => Assert.True(panel.sceneObject.activeInHierarchy));
        Assert.All(gear, static slot => Assert.True(slot.rectTransform.screenRect.top < FreePart.onScreen.bottom));
        for (int one = 0; one < panels.Length; one++)
        {
            // Stopping before the first index compares each pair once and no panel with itself: 14
            // panels give 91 pairs.
            for (int other = 0; other < one; other++)
            {
                Assert.False(panels[one].screenRect.Intersects(panels[other].screenRect),
                    $"{panels[one].sceneObject.name} and {panels[other].sceneObject.name}");
            }
        }
    }

    [Fact]
    public void NamesOfObjectivesFitBesideTheClockAndIntoTheirNoticeInAllLanguages()
    {
        StartFirstMission();
        var row = Scenes.Find<ObjectiveDisplay>()!.ObjectiveNameTypeWriter.targetText!;
        var notice = MissionController.Instance!.ObjectivePopupComplete!;
        // Locales can share a short name, so each table is read only once.
        foreach (string language in LanguageName.supportedLocales.Values.Select(static name => name.ShortName).Distinct())
        {
            var texts = Localizer.ReadTable(language).ToDictionary();
            foreach (var (id, text) in texts.Where(static entry => entry.Key.StartsWith("OBJECTIVE_") && !entry.Key.EndsWith("_WON")))
            {
                // Fills in numbers of two digits, then wraps the result as part 2 of 3, to test a
                // long form of the name. Texts without places for numbers ignore them.
                string name = string.Format(texts["PART_OF_ALL"], string.Format(text, 12, 30), 2, 3);
                row.text = name;
                notice.Announce(name);
                Assert.True(Fits(row) && Fits(notice.objectiveName!), $"{language}: {name}");
            }
        }

        static bool Fits(Text text)
        {
            var (lines, room) = (text.MeasureLines(), text.rectTransform.rect);
            // The outer lines may exceed the room by the empty space between lines: spacing 1.2 at
            // size 20 allows 4 more.
            float air = (text.spacing - 1) * text.shownSize; // around the letters
            return lines.width <= room.width + 0.1f && lines.height <= room.height + air;
        }
    }

    [Fact]
    public void InAFightTheListShowsTheNextObjectiveAtOnce()
    {
        StartFirstMission();
        SkipLessons();
        Enter(static () => game.startMission(2));
        PlayUntilLanded();
        List<ObjectiveDisplay> rows = [];
        Scenes.FindAll(rows);
        // The list must have folded to the first objective, or the second row could be left over
        // from the start.
        PlayUntil(() => Shown() == "0"); // the list has folded
        // An enemy close to the leader keeps the fight going while the objective ends.
        SpawnerUtils.SpawnEnemy(Fight.leader!.transform.position + new Vector3(0, 0, 7), EnemyIds.ENEMY_ZOMBIE_PLAIN, EnemyMode.Chase);
        PlayUntil(static () => Fight.throng.isNear);
        game.run.mission.ObjectivesData[0].Objective.DebugFinish();
        RunSeconds(0.5f);
        // Both rows show for a moment, the finished one and the next, and the enemy must still be
        // near for this to count as a fight. Later only the next remains.
        Assert.Equal((true, "01"), (Fight.throng.isNear, Shown()));
        PlayUntil(() => Shown() == "1");

        // Joins the indices of the rows that have height: "0" is the first alone, "01" both, "1"
        // the second alone.
        string Shown() => string.Concat(Enumerable.Range(0, rows.Count).Where(i => ((RectTransform)rows[i].transform).size.Y > 0));
    }
}
