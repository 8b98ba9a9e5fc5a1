using Grimsquad.Combat;

namespace Grimsquad.Missions;

/// <summary>Lies where the level's author has put it, for whoever is to bring it to a helicopter.</summary>
public sealed class Freight : Component
{
    protected override void Start()
    {
        var goods = Get<CollectHandler>()!;
        if (GameData.Instance.GetCurrentMission()?.ObjectivesData.Select(static entry => entry.Objective).OfType<BringItemsToHeliArea>().FirstOrDefault() is not { } delivery)
        {
            sceneObject.SetActive(false);
            return;
        }
        (goods.isCarried, goods.ShouldDestroyOnCollect, goods.verticalForce) = (true, false, 0);
        delivery.AddGeneratedBurgerToList(sceneObject);
        goods.enabled = delivery.IsObjectiveActive; // before that nobody has hands for it
        delivery.ObjectiveActivatedEvent += () => goods.enabled = true;
    }
}
