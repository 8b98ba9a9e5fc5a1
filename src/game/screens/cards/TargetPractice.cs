using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Lets a character or a bomb on the stand kill enemies of the next mission. That takes as many seconds or blasts as it would there,
/// so players see what an upgrade is worth. It ends by itself.
/// </summary>
public abstract class TargetPractice : Component
{
    private protected const float TurnSeconds = 0.2f;
    private const float FallSeconds = 0.9f;

    /// <summary>How much wider the stand and the picture become, so that everybody fits in.</summary>
    private const float WiderStand = 1.5f, WiderPicture = 1.35f;

    /// <summary>The directions on the stage that lead to the right of the picture and towards the viewer.</summary>
    private protected static readonly Vector3 Right = new(-0.88f, 0, 0.47f), Near = new(0.47f, 0, 0.88f);

    /// <summary>Turns the model on the stand.</summary>
    private protected Transform turned = null!;

    private Transform _stand = null!;
    private Camera _camera = null!;
    private float _usualSize;
    private EnemyIds _enemy;

    /// <summary>Whether a card is about somebody who shoots, or something that explodes.</summary>
    public static bool Fits(Skill card) => card.Category == SkillCategory.CharacterSkill
        || card == VantorSkills.Grenade || card == VantorSkills.Minefield || card == VantorSkills.OrbitalStrike;

    /// <summary>Begins on a stage with a card's model.</summary>
    /// <param name="turned">Turns the model on the stand.</param>
    /// <param name="shooter">Null for a bomb.</param>
    public static SceneObject Begin(SceneObject stage, Transform stand, Transform turned, Animator? shooter, Skill card)
    {
        var game = GameData.Instance;
        int next = game.getCampaign().GetPlayerCurrentMissionNumber();
        var enemy = MissionFoe.Find(game.getCampaign().GetMission(next), next).id;
        float health = Bestiary.Get(enemy).strain.health * game.getCampaign().EasyModeMultipliers.EnemyHealthMultiplier.Evaluate(next - 1);
        return stage.AddChild("Practice", added =>
        {
            if (shooter != null)
                added.Add<ShootingPractice>(practice => Prepare(practice).Arm(shooter, card, health));
            else
                added.Add<BombPractice>(practice => Prepare(practice).Load(card, health));
        });

        T Prepare<T>(T practice) where T : TargetPractice
        {
            (practice._stand, practice.turned, practice._enemy) = (stand, turned, enemy);
            practice._camera = stage.GetInChildren<Camera>()!;
            practice._usualSize = practice._camera.orthographicSize;
            return practice;
        }
    }

    /// <summary>Where the enemies stand on the stage.</summary>
    private protected abstract Vector3[] enemyPlaces { get; }

    /// <summary>Where the model stands during the practice.</summary>
    private protected virtual Vector3 modelPlace => Vector3.Zero;

    /// <summary>Kills the enemies.</summary>
    private protected abstract IEnumerator<Wait?> Attack(Animator[] enemies);

    /// <summary>Gives the model its usual looks again, also after half an attack.</summary>
    private protected abstract void Restore();

    /// <summary>Makes room for the enemies.</summary>
    /// <param name="share">0 for the usual view, 1 for that of the practice.</param>
    private protected virtual void StepAside(float share)
    {
        _camera.orthographicSize = _usualSize * float.Lerp(1, WiderPicture, share);
        float width = float.Lerp(1, WiderStand, share);
        _stand.localScale = new Vector3(width, 1, width);
    }

    protected override void Start() => StartRoutine(Run());

    /// <summary>Also ends when the player leaves the page.</summary>
    protected override void OnDisable()
    {
        SceneObject.Destroy(sceneObject);
        if (!turned.IsAlive())
            return;
        Restore();
        StepAside(0);
        turned.sceneObject.Get<Turntable>()!.enabled = true;
    }

    private IEnumerator<Wait?> Run()
    {
        turned.sceneObject.Get<Turntable>()!.enabled = false;
        Tween.Float(0, 1, TurnSeconds, StepAside).SetEase(Ease.OutQuad).SetTarget(this).InRealTime();
        var enemies = Array.ConvertAll(enemyPlaces, AddEnemy);
        yield return Wait.For(Attack(enemies));

        yield return Wait.RealSeconds(FallSeconds);
        foreach (var enemy in enemies)
            enemy.transform.TweenScale(0, TurnSeconds).SetTarget(this).InRealTime();
        Tween.Float(1, 0, TurnSeconds, StepAside).SetEase(Ease.OutQuad).SetTarget(this).InRealTime();
        yield return Wait.RealSeconds(TurnSeconds);
        SceneObject.Destroy(sceneObject);
    }

    private Animator AddEnemy(Vector3 place)
    {
        var added = sceneObject.AddChild("Enemy", enemy =>
        {
            enemy.transform.localPosition = place;
            enemy.transform.localRotation = Headings.ToRotation(Headings.Of(modelPlace - place));
            Cast.Enemy(enemy, _enemy, individual: (int)(place.X * 10 + 50));
        });
        added.transform.localScale = Vector3.Zero;
        added.transform.TweenScale(0.92f, TurnSeconds).SetEase(Ease.OutBack).SetTarget(this).InRealTime();
        var animator = added.Get<Animator>()!;
        animator.Play("move");
        return animator;
    }
}
