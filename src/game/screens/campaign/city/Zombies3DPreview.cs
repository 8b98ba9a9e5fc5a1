using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>One of those who wait in a mission, small and on his feet.</summary>
internal sealed class Zombies3DPreview : Component
{
    private static readonly Shot View = new(203, 9, 2.35f, new Vector3(0, 1.02f, 0));

    public EnemyIds enemy;

    private SceneObject _stage = null!;

    public static void Add(SceneObject tile, Place place, EnemyIds enemy) => tile.AddRect<Zombies3DPreview>("Enemy", place, preview => preview.enemy = enemy);

    protected override void Awake()
    {
        var picture = Studio.Frame(320, 320);
        sceneObject.Add<Image>(image => (image.sprite, image.takesPointer) = (picture, false));
        _stage = Studio.Stage("Enemy", picture, View, model => Cast.Enemy(model, enemy, individual: 4).Play("move"));
    }

    protected override void OnEnable() => _stage.SetActive(true);

    protected override void OnDisable()
    {
        if (_stage.IsAlive())
            _stage.SetActive(false);
    }

    protected override void OnDestroy() => SceneObject.Destroy(_stage);
}
