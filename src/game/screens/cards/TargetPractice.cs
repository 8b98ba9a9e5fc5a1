using Grimsquad.Combat;
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>
/// Lets a character or a bomb on the stand kill enemies of the next mission. That takes as many seconds or blasts as it would there,
/// so players see what an upgrade is worth. It ends by itself.
/// </summary>
public sealed class TargetPractice : Component
{
    private const float TurnSeconds = 0.2f, FallSeconds = 0.9f, FuseSeconds = 0.45f, BlastSize = 2.2f;

    /// <summary>How much wider the stand and the picture become, so that everybody fits in.</summary>
    private const float WiderStand = 1.5f, WiderPicture = 1.35f;

    /// <summary>Bounds of the seconds for an enemy, so that players can follow but needn't wait.</summary>
    private const float Shortest = 0.2f, Longest = 1;

    private const int MostBlasts = 3;

    /// <summary>They let a stream of fire end within the picture.</summary>
    private static readonly Between FireSpeed = (3.5f, 6.5f), FireSeconds = (0.2f, 0.24f);

    /// <summary>The directions on the stage that lead to the right of the picture and towards the viewer.</summary>
    private static readonly Vector3 Right = new(-0.88f, 0, 0.47f), Near = new(0.47f, 0, 0.88f);

    private static readonly Vector3 ShooterPlace = -0.9f * Right;
    private static readonly Vector3[] Places = [0.5f * Right, 1.25f * Right + 0.1f * Near];
    private static readonly Vector3[] PlacesBesideBomb = [-0.95f * Right, 0.95f * Right];
    private static readonly float ShooterHeading = Headings.Between(0, Headings.Of(Right + 0.12f * Near));

    private Transform _stand = null!, _turned = null!;

    /// <summary>Null for a bomb.</summary>
    private Animator? _shooter;
    private Transform? _muzzle;
    private MuzzleFlash? _flash;

    /// <summary>The fire that a flamethrower pours out.</summary>
    private SceneObject? _stream;
    private Camera _camera = null!;
    private float _usualSize;
    private WeaponSpecs _weapon = null!;
    private EnemyIds _enemy;
    private float _secondsForEach;
    private int _blasts;

    /// <summary>The bomb's size while it is hidden by its blast.</summary>
    private Vector3? _hiddenSize;

    /// <summary>Whether a card is about somebody who shoots, or something that explodes.</summary>
    public static bool Fits(Skill card) => card.Category == SkillCategory.CharacterSkill
        || card == VantorSkills.Grenade || card == VantorSkills.Minefield || card == VantorSkills.OrbitalStrike;

    /// <summary>Begins on a stage with a card's model.</summary>
    /// <param name="turned">Turns the model on the stand.</param>
    public static SceneObject Begin(SceneObject stage, Transform stand, Transform turned, Animator? shooter, Skill card)
    {
        var game = GameData.Instance;
        int next = game.getCampaign().GetPlayerCurrentMissionNumber();
        var enemy = MissionFoe.Find(game.getCampaign().GetMission(next), next).id;
        float health = Bestiary.Get(enemy).strain.health * game.getCampaign().EasyModeMultipliers.EnemyHealthMultiplier.Evaluate(next - 1);
        return stage.AddChild("Practice", added => added.Add<TargetPractice>(practice =>
        {
            (practice._stand, practice._turned, practice._shooter, practice._enemy) = (stand, turned, shooter, enemy);
            practice._camera = stage.GetInChildren<Camera>()!;
            practice._usualSize = practice._camera.orthographicSize;
            if (shooter == null)
            {
                float damage = card.GetSkillValue(SkillUpgradeType.DamageIncreaseUpgrade, card.levelInUse);
                practice._blasts = Math.Clamp((int)MathF.Ceiling(health / damage), 1, MostBlasts);
                return;
            }
            practice._weapon = WeaponConfig.getSpecs(Exhibits.CharacterOf(card)!.WeaponIds)!;
            practice._muzzle = shooter.transform.FindDeepChild("BulletSpawnPoint");
            practice._stream = shooter.sceneObject.GetInChildren<WeaponEffectHandler>()?.shootingEffect;
            practice._flash = MuzzleFlash.Create(practice._weapon, practice._muzzle);
            practice._secondsForEach = Math.Clamp(health / card.GetDamagePerSecond(card.levelInUse), Shortest, Longest);
        }));
    }

    protected override void Start() => StartRoutine(_shooter != null ? Shoot(_shooter) : Explode());

    protected override void Update() => _flash?.Update();

    /// <summary>Also ends when the player leaves the page.</summary>
    protected override void OnDisable()
    {
        SceneObject.Destroy(sceneObject);
        if (!_turned.IsAlive())
            return;
        _shooter?.SetBool("IsShooting", false);
        _turned.localScale = _hiddenSize ?? _turned.localScale;
        StepAside(0);
        _turned.sceneObject.Get<Turntable>()!.enabled = true;
    }

    protected override void OnDestroy() => _flash?.Destroy();

    private IEnumerator<Wait?> Shoot(Animator shooter)
    {
        var enemies = Open(Places);
        yield return Wait.RealSeconds(TurnSeconds);

        shooter.SetBool("IsShooting", true);
        if (_stream != null)
        {
            (_stream.transform.position, _stream.transform.forward) = (_muzzle!.position, _turned.forward);
            List<ParticleEmitter> fires = [];
            _stream.GetAll(fires);
            foreach (var fire in fires)
                (fire.speed, fire.lifetime) = (FireSpeed, FireSeconds);
            _stream.SetActive(true);
            AudioManager.Instance?.playSound(SoundIds.SOUND_PLAYER_FLAMETHROWER_START);
        }
        yield return Wait.RealSeconds(0.15f);
        float pause = Math.Max(0.08f, _weapon.firerate);
        foreach (var enemy in enemies)
        {
            for (float left = _secondsForEach; left > 0; left -= pause)
            {
                if (_stream == null)
                    AudioManager.Instance?.playSound(_weapon.shotSound);
                _flash?.Show(_muzzle!, burst: 0);
                enemy.SetTrigger("GotHit");
                yield return Wait.RealSeconds(Math.Min(left, pause));
            }
            enemy.Play(Deaths.Forward.name);
        }
        _stream?.SetActive(false);
        shooter.SetBool("IsShooting", false);
        yield return Wait.For(Close(enemies));
    }

    private IEnumerator<Wait?> Explode()
    {
        var enemies = Open(PlacesBesideBomb);
        for (int left = _blasts; left > 0; left--)
        {
            yield return Wait.RealSeconds(FuseSeconds);
            _hiddenSize = _turned.localScale;
            _turned.localScale = Vector3.Zero;
            var blast = Effects.Explosion.Create(parent: sceneObject).transform;
            (blast.localPosition, blast.localScale) = (new Vector3(0, BlastSize / 4, 0), new Vector3(BlastSize));
            AudioManager.Instance?.playSound(SoundIds.SOUND_EXPLOSION);
            foreach (var enemy in enemies)
            {
                if (left > 1)
                    enemy.SetTrigger("GotHit");
                else
                    enemy.Play(Deaths.Forward.name);
            }
            if (left > 1)
            {
                yield return Wait.RealSeconds(FuseSeconds);
                _turned.localScale = _hiddenSize.Value;
            }
        }
        yield return Wait.For(Close(enemies));
    }

    private Animator[] Open(Vector3[] places)
    {
        _turned.sceneObject.Get<Turntable>()!.enabled = false;
        Tween.Float(0, 1, TurnSeconds, StepAside).SetEase(Ease.OutQuad).SetTarget(this).InRealTime();
        return Array.ConvertAll(places, AddEnemy);
    }

    private IEnumerator<Wait?> Close(Animator[] enemies)
    {
        yield return Wait.RealSeconds(FallSeconds);
        foreach (var enemy in enemies)
            enemy.transform.TweenScale(0, TurnSeconds).SetTarget(this).InRealTime();
        Tween.Float(1, 0, TurnSeconds, StepAside).SetEase(Ease.OutQuad).SetTarget(this).InRealTime();
        yield return Wait.RealSeconds(TurnSeconds);
        SceneObject.Destroy(sceneObject);
    }

    /// <summary>Makes room for the enemies and turns the character towards them.</summary>
    /// <param name="share">0 for the usual view, 1 for that of the practice.</param>
    private void StepAside(float share)
    {
        if (_shooter != null)
        {
            _turned.localPosition = ShooterPlace * share;
            _turned.localRotation = Headings.ToRotation(ShooterHeading * share);
        }
        _camera.orthographicSize = _usualSize * float.Lerp(1, WiderPicture, share);
        float width = float.Lerp(1, WiderStand, share);
        _stand.localScale = new Vector3(width, 1, width);
    }

    private Animator AddEnemy(Vector3 place)
    {
        var added = sceneObject.AddChild("Enemy", enemy =>
        {
            enemy.transform.localPosition = place;
            enemy.transform.localRotation = Headings.ToRotation(Headings.Of((_shooter != null ? ShooterPlace : Vector3.Zero) - place));
            Cast.Enemy(enemy, _enemy, individual: (int)(place.X * 10 + 50));
        });
        added.transform.localScale = Vector3.Zero;
        added.transform.TweenScale(0.92f, TurnSeconds).SetEase(Ease.OutBack).SetTarget(this).InRealTime();
        var animator = added.Get<Animator>()!;
        animator.Play("move");
        return animator;
    }
}
