namespace Grimsquad.Presentation;

/// <summary>A car that blasts rock, break and blacken, and that giants flatten. Nobody can ever walk where it stands.</summary>
public sealed class ParkedCar : Visible<ParkedCar>, IStaysApart
{
    /// <summary>Height in metres of the bonnet and half of the width, and how far ahead of the middle the engine is.</summary>
    private const float BonnetHeight = 1, HalfWidth = 0.95f, Engine = 1.4f;

    /// <summary>The first swing in radians, and the number of swings.</summary>
    private const float Tilt = 0.2f, Swings = 2.5f, RockSeconds = 1.2f;

    /// <summary>How much soot a blast leaves on the paint.</summary>
    private const float Soot = 0.62f;

    /// <summary>The share of its height that a giant leaves. Shots fly over the rest, so that a dazed giant beside it can be hit.</summary>
    private const float Crushed = 0.45f;

    /// <summary>Glass and smoke, when a blast hits it for the first time.</summary>
    public Template? damage;

    private bool _isRocking, _isBurnt, _isCrushed;

    /// <summary>Lets a blast hit all cars whose middle is within its reach.</summary>
    public static void Hit(Vector3 blast, float reach)
    {
        foreach (var car in shown)
        {
            if (Vector3.DistanceSquared(car.transform.position, blast) < reach * reach)
                car.Rock(blast);
        }
    }

    /// <summary>Lets a giant's landing flatten all cars whose middle is within its reach.</summary>
    public static void CrushAround(Vector3 landing, float reach)
    {
        for (int i = shown.Length - 1; i >= 0; i--) // crushed cars move to the end
        {
            if (Vector3.DistanceSquared(shown[i].transform.position, landing) < reach * reach)
                shown[i].Crush(landing);
        }
    }

    private void Crush(Vector3 landing)
    {
        Rock(landing);
        if (_isCrushed)
            return;
        _isCrushed = true;
        // Colliders and static meshes take a new shape only when they are switched on.
        sceneObject.SetActive(false);
        transform.localScale *= new Vector3(1, Crushed, 1);
        sceneObject.SetActive(true);
    }

    private void Rock(Vector3 blast)
    {
        if (_isRocking || Get<MeshRenderer>() is not { alpha: >= 1 } still)
            return;
        _isRocking = true;
        if (!_isBurnt)
        {
            _isBurnt = true;
            still.tint = Color.Mix(still.tint, Palette.Ink, Soot);
            damage?.Create(transform.ToWorld(new Vector3(0, BonnetHeight, Engine)));
        }
        var rocking = still.ReplaceByCopy();
        float side = transform.ToLocal(blast).X < 0 ? 1 : -1;
        Tween.Float(0, 1, RockSeconds, progress =>
        {
            float angle = Tilt * MathF.Sin(progress * Swings * MathF.Tau) * (1 - progress) * (1 - progress);
            rocking.transform.localRotation = Quaternion.CreateFromAxisAngle(Vector3.UnitZ, -side * angle);
            rocking.transform.localPosition = new Vector3(0, HalfWidth * MathF.Sin(MathF.Abs(angle)), 0);
        }).SetTarget(rocking.transform).OnComplete(() =>
        {
            still.alpha = 1;
            SceneObject.Destroy(rocking);
            _isRocking = false;
        });
    }
}
