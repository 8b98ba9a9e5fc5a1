using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Goods that a level's author has placed, to be brought to a helicopter.</summary>
public sealed class Freight : Component
{
    protected override void Start()
    {
        var goods = Get<CollectHandler>()!;
        if (GameData.Instance.run.mission?.ObjectivesData.Select(static entry => entry.Objective).OfType<BringItemsToHeliArea>()
            .FirstOrDefault() is not { } delivery)
        {
            sceneObject.SetActive(false);
            return;
        }
        (goods.isCarried, goods.ShouldDestroyOnCollect, goods.verticalForce) = (true, false, 0);
        delivery.AddGeneratedBurgerToList(sceneObject);
        goods.enabled = delivery.IsObjectiveActive; // they can't be carried before that
        delivery.ObjectiveActivatedEvent += () => goods.enabled = true;
    }
}
