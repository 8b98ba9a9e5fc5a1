/*
 * Goods are brought to the area of a BringItemsToHeliArea, and the tests check who can deliver
 * them, which goods the arrow and the beams single out, what the list and the panel say, and when
 * a burger stand makes food. Enter brings the player in, MakeDelivery sets up the objective and
 * Begin then starts a mission with it. What the player carries is held by his CarriedItemsHandler,
 * which the tests fill directly instead of letting him pick things up.
 */
using Grimsquad.Combat;
using Grimsquad.Missions;
using Grimsquad.Progression;

namespace Grimsquad.Tests.Missions;

/// <summary>Tests the goods that a helicopter waits for.</summary>
public sealed class DeliveryTests : ObjectiveFixture
{
    [Fact]
    public void OnlyTheCarrierDeliversTheGoods()
    {
        var leader = Enter();
        var mate = Actor(Vector3.Zero, 100, HealthType.TYPE_FRIENDLY);
        level.squad.Add(mate.sceneObject);
        var delivery = Begin<BringItemsToHeliArea>([], MakeDelivery(static delivery =>
        {
            delivery.ItemsToCollectToCompleteObjective = 2;
            delivery.TimeToCollectSingleItem = 0.5f;
            delivery.ObjectiveTimeInSeconds = 0;
        }))[0];
        // The handler is switched off so that the goods do not fly to anyone by themselves, and
        // AddItem alone puts them on the leader.
        var goods = new SceneObject("Goods").Add<CollectHandler>(static goods => goods.enabled = false);
        leader.transform.position = new Vector3(20, 0, 0);
        leader.Get<CarriedItemsHandler>()!.AddItem(goods.sceneObject);
        RunSeconds(2);
        // The mate stands at the origin, where the leader delivers later, but carries nothing. So
        // the objective has started and its progress is still 0.
        Assert.Equal((true, 0), (delivery.HasObjectiveStarted, delivery.ObjectiveProgress));
        leader.transform.position = Vector3.Zero;
        // One item of the two asked for is half the progress. The objective stays unfinished, so
        // it could still fail during the long wait that follows.
        PlayUntil(() => delivery.ObjectiveProgress == 0.5f);
        RunFrames(700, seconds: 1);
        Assert.False(delivery.IsObjectiveFailed); // there is no time limit
    }

    [Fact]
    public void TheArrowPointsAtTheSameGoodsUntilOthersAreMuchNearer()
    {
        var leader = Enter();
        var delivery = Begin<BringItemsToHeliArea>([], MakeDelivery())[0];
        foreach (float x in (float[])[0, 30])
        {
            delivery.AddGeneratedBurgerToList(new SceneObject("Goods", goods =>
            {
                goods.transform.position = new Vector3(x, 0, 40);
                goods.Add<CollectHandler>();
            }));
        }
        // The places are tried in this order, and each answer depends on the one before. At 17 the
        // goods at 30 are nearer by 4 (13 against 17), but the arrow stays at 0; at 25 they are
        // nearer by 20 and it changes. At 13 it stays at 30 for the same reason, and at 4 it
        // returns.
        Assert.Equal([0, 0, 30, 30, 0], from x in (float[])[14, 17, 25, 13, 4] select Shown(x));

        float Shown(float x)
        {
            leader.transform.position = new Vector3(x, 0, 40);
            return delivery.GetIndicatorDestinationPosition().X;
        }
    }

    [Fact]
    public void TheArrowPointsAtTheGoodsWithTheShortestWay()
    {
        Enter();
        // The floor's top is at height 0, and the wall reaches from -30 to 30 along X. Measured
        // straight from the origin, the goods at Z 33 are nearer than those at X 38, but the way
        // round the wall is about 42 units to its corner alone.
        Navigation.Bake([new(new Vector3(0, -0.5f, 0), new Vector3(100, 1, 100)), new(new Vector3(0, 1, 30), new Vector3(60, 2, 1))]);
        var delivery = Begin<BringItemsToHeliArea>([], MakeDelivery())[0];
        foreach (var place in (Vector3[])[new(0, 0, 33), new(38, 0, 0)]) // the first is behind a long wall
            delivery.AddGeneratedBurgerToList(new SceneObject("Goods", goods =>
            {
                goods.transform.position = place;
                goods.Add<CollectHandler>();
            }));
        Assert.Equal(38, delivery.GetIndicatorDestinationPosition().X);
    }

    [Fact]
    public void BeamsStandOverTheNearestGoodsThatCanBeCarried()
    {
        var leader = Enter();
        var delivery = Begin<BringItemsToHeliArea>([], MakeDelivery())[0];
        List<GroundRing> lights = [];
        for (int i = 0; i < 5; i++)
        {
            delivery.AddGeneratedBurgerToList(new SceneObject("Goods", goods =>
            {
                goods.transform.position = new Vector3(30 + 5 * i, 0, 40);
                goods.Add<CollectHandler>();
                lights.Add(GroundSigns.AddPrize(goods));
            }));
        }
        // The tall beams are as many as the leader can still take: 3 while he carries nothing and
        // 0 when he carries 3, with the rest of the five low. The lights are listed from the
        // nearest goods outwards and TakeWhile stops at the first low one, so a tall beam in the
        // wrong place fails the test.
        for (int carried = 0; carried <= 3; carried++)
        {
            RunSeconds(1);
            Assert.Equal(3 - carried, lights.TakeWhile(static light => light.beam > 2).Count());
            Assert.Equal(2 + carried, lights.Count(static light => light.beam is > 0 and < 1));
            leader.Get<CarriedItemsHandler>()!.AddItem(new SceneObject("Goods"));
        }
    }

    [Fact]
    public void TheListSaysWhetherToCollectToDeliverOrToStay()
    {
        var leader = Enter();
        var delivery = Begin<BringItemsToHeliArea>([], MakeDelivery(static delivery =>
            (delivery.objectiveGeneralData.ObjectiveName, delivery.SearchText) = ("OBJECTIVE_AMMUNITION_FLIGHT", "SEARCH_AMMUNITION")))[0];
        leader.transform.position = new Vector3(40, 0, 0);
        List<string> said = [];
        // With nothing carried the list asks to search, with 1 or 2 items to search for more, and
        // with 3 it shows the objective's own name. The leader is kept 40 units away, so that
        // being in the area does not change the text before the last step.
        for (int carried = 0; carried <= 3; carried++)
        {
            RunSeconds(1.5f);
            said.Add(delivery.LocalizedObjectiveName);
            leader.Get<CarriedItemsHandler>()!.AddItem(new SceneObject("Goods"));
        }
        leader.transform.position = delivery.transform.position;
        // Only a few frames pass, so the text is read while there is still something to unload.
        RunFrames(3);
        said.Add(delivery.LocalizedObjectiveName);
        Assert.Equal(from id in (string[])["SEARCH_AMMUNITION", "SEARCH_MORE", "SEARCH_MORE", "OBJECTIVE_AMMUNITION_FLIGHT", "UNLOAD_ALL"]
            select Localizer.text(id), said);
    }

    [Fact]
    public void AWaitingHelicopterShowsItsCargoAndTimeLeft()
    {
        Enter();
        HeliObjectivePanelHandler panel = null!;
        Canvas.Create("Display", display => panel = display.Add<HeliObjectivePanelHandler>(made =>
        {
            made.ElementsWrapperRef = (RectTransform)display.AddRect("Panel", Place.Top(0, 0, 200, 80)).transform;
            made.clock = display.AddRect("Clock", Place.Fill());
            made.goodsPicture = display.AddIcon(Icons.Box.solid, Place.Fill());
            made.ProgressImageRef = display.AddBar(0, Look.Lamp, Place.Fill(), Look.Unlit);
            (made.ProgressTextRef, made.TimeLeftTextRef) =
                (display.AddText("", Lettering.Label, Place.Fill()), display.AddText("", Lettering.Label, Place.Fill()));
        }));
        var entry = MakeDelivery(static delivery =>
        {
            delivery.ItemsToCollectToCompleteObjective = 2;
            delivery.TimeToCollectSingleItem = 1;
            delivery.ObjectiveTimeInSeconds = 50;
            delivery.goods = Icons.Medicine;
        });
        Begin(new Mission { ObjectivesData = [entry] }, mission => mission.HeliObjectivePanelHandlerRef = panel);
        var played = game.run.mission.ObjectivesData[0];
        // The clock rounds up: after 1.5 seconds 48.5 of the 50 are left, shown as 00:49. A height
        // equal to ShownPosition means that the panel has come fully into view.
        RunSeconds(1.5f);
        Assert.Equal(("0/2", "00:49", panel.ShownPosition),
            (panel.ProgressTextRef.text, panel.TimeLeftTextRef.text, panel.ElementsWrapperRef.anchoredPosition.Y));
        Assert.Same(Icons.Medicine.solid, panel.goodsPicture.sprite);

        level.player!.Get<CarriedItemsHandler>()!.AddItem(new SceneObject("Goods")
            .Add<CollectHandler>(static goods => goods.enabled = false).sceneObject);
        PlayUntil(() => panel.ProgressTextRef.text == "1/2");
        // Only one of the two items is delivered, so the time runs out and the objective fails.
        // The clock is read right then, before the panel is switched off.
        PlayUntil(() => played.Objective.IsObjectiveFailed);
        Assert.Equal("00:00", panel.TimeLeftTextRef.text);
        PlayUntil(() => !panel.ElementsWrapperRef.sceneObject.activeSelf);
    }

    [Theory]
    [InlineData(true, 4)]
    [InlineData(false, 0)]
    public void ABurgerStandGivesFoodIfAHelicopterWaitsForIt(bool isAwaited, int count)
    {
        Enter();
        // The box is one unit high around -0.5, so its top lies at height 0. It has to exist
        // before Navigation.Bake, which is given the mask of its layer.
        _ = new SceneObject("Ground", static ground =>
        {
            ground.layer = Layers.TerrainPlane;
            ground.Add<BoxCollider>(static box => (box.center, box.size) = (new Vector3(0, -0.5f, 0), new Vector3(30, 1, 30)));
        });
        Navigation.Bake(1 << Layers.TerrainPlane);
        var burgerStand = Make<GenerateHamburgersAreaObjective>(isOptional: true, configure: static stand =>
        {
            stand.captureAreaSpecificData.CaptureTime = 1;
            stand.BurgerPrefab = new Template("Burger", static burger => burger.Add<CollectHandler>());
            stand.NumberOfBurgersToSpawn = 4;
        });
        // The stand is the same in both cases and only the objective beside it differs: a
        // delivery, or a Task that waits for no food.
        Begin<Objective>([], isAwaited ? MakeDelivery() : Make<Task>(), burgerStand);
        // This leaves time for the capture, which takes 1 second, and for the burgers to appear
        // after it.
        RunSeconds(2.2f);
        List<CollectHandler> burgers = [];
        Scenes.FindAll(burgers);
        Assert.Equal(count, burgers.Count);
        // When nobody waits for food the list is empty and this passes by itself, so the count
        // above is what decides that case.
        Assert.All(burgers, static burger => Assert.Equal(0.5f, burger.transform.position.Y, 0.1f));
    }
}
