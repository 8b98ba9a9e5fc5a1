/*
 * Plays a looped-down demonstration of a bomb: Load works out from health and damage how many
 * blasts the enemies take, and Attack runs that many, hiding the bomb during each. Restore brings
 * the bomb back afterwards.
 */
using Grimsquad.Content;
using Grimsquad.Presentation;
using Grimsquad.Progression;

namespace Grimsquad.Screens;

/// <summary>Lets a bomb explode between enemies until they are dead.</summary>
internal sealed class BombPractice : TargetPractice
{
    private const float FuseSeconds = 0.45f, BlastSize = 2.2f;
    private const int MostBlasts = 3;

    private static readonly Vector3[] EnemyPlaces = [-0.95f * Right, 0.95f * Right];

    private int _blasts;

    /// <summary>The bomb's size while it is hidden by its blast.</summary>
    private Vector3? _hiddenSize;

    private protected override Vector3[] enemyPlaces => EnemyPlaces;

    /// <param name="health">The health of each enemy.</param>
    public void Load(Skill card, float health)
    {
        float damage = card.GetSkillValue(SkillUpgradeType.DamageIncreaseUpgrade, card.levelInUse);
        // With 100 health and 40 damage, 2.5 is rounded up to 3 blasts. The clamp keeps at least
        // one, and cuts 500 health, which would need 13, down to 3.
        _blasts = Math.Clamp((int)MathF.Ceiling(health / damage), 1, MostBlasts);
    }

    private protected override IEnumerator<Wait?> Attack(Animator[] enemies)
    {
        for (int left = _blasts; left > 0; left--)
        {
            yield return Wait.RealSeconds(FuseSeconds);
            // The size must be saved before it is zeroed. The last blast leaves the bomb hidden,
            // so Restore has to run before another Attack, or zero would be saved as its size.
            _hiddenSize = turned.localScale;
            turned.localScale = Vector3.Zero;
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
                turned.localScale = _hiddenSize.Value;
            }
        }
    }

    /// <summary>
    /// Without a blast so far there is no saved size, and the present one stays.
    /// </summary>
    private protected override void Restore() => turned.localScale = _hiddenSize ?? turned.localScale;
}
