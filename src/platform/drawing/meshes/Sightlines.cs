namespace Grimsquad.Platform;

/// <summary>Finds out whether static scenery hides a place from the camera.</summary>
public sealed class Sightlines
{
    /// <summary>In metres. Lower scenery hides nobody.</summary>
    private const float LeastHeight = 1.2f;

    private readonly List<(Bounds bounds, MeshRenderer solid)> _known = [];
    private int _knownChanges = -1;

    /// <summary>Adds the middles of all canopies between a place and the camera.</summary>
    public void FindCanopies(Vector3 from, Vector3 to, List<Vector3> canopies)
    {
        Update();
        var pace = Vector3.One / (to - from);
        foreach (var (bounds, solid) in _known)
        {
            if (bounds.Crosses(from, pace))
                Search(from, to, solid, canopies);
        }
    }

    /// <summary>Whether something that never opens, such as a parked car, lies between a place and the camera.</summary>
    /// <param name="byHouses">Whether everything else that is closed now counts, too.</param>
    public bool AreObstructed(Vector3 from, Vector3 to, bool byHouses = false)
    {
        Update();
        var pace = Vector3.One / (to - from);
        foreach (var (bounds, solid) in _known)
        {
            if ((byHouses || solid is { opensUp: false, isLow: false }) && bounds.Crosses(from, pace) && AreBlocked(from, to, solid))
                return true;
        }
        return false;
    }

    /// <summary>Whether one solid lies between a place and the camera. Its canopies don't count.</summary>
    public static bool AreBlocked(Vector3 from, Vector3 to, MeshRenderer solid) => Search(from, to, solid, canopies: null);

    /// <summary>Adds the middles of the canopies between a place and the camera, or returns whether anything else is there.</summary>
    /// <param name="canopies">Null to look for all but canopies.</param>
    private static bool Search(Vector3 from, Vector3 to, MeshRenderer solid, List<Vector3>? canopies)
    {
        var place = solid.transform.toWorld;
        if (!Matrix4x4.Invert(place, out var toLocal))
            return false;
        var start = Vector3.Transform(from, toLocal);
        var way = Vector3.Transform(to, toLocal) - start;
        if (!solid.mesh.hidingBounds.Crosses(start, Vector3.One / way))
            return false;
        foreach (ref readonly var face in solid.mesh.largeFaces)
        {
            if ((face.canopy == null) != (canopies == null))
                continue;
            Vector3 across = Vector3.Cross(way, face.other), off = start - face.corner;
            float size = Vector3.Dot(face.one, across);
            if (size >= 0)
                continue; // it is seen from behind, so it isn't drawn
            float u = Vector3.Dot(off, across) / size;
            if (u is < 0 or > 1)
                continue;
            var turned = Vector3.Cross(off, face.one);
            float v = Vector3.Dot(way, turned) / size, at = Vector3.Dot(face.other, turned) / size;
            if (!(v >= 0 && u + v <= 1 && at is > 0 and < 1))
                continue;
            if (face.canopy is not { } middle)
                return true;
            Add(canopies!, Vector3.Transform(middle, place));
        }
        return false;
    }

    /// <summary>Adds a canopy unless it is known. Its faces don't know its middle exactly.</summary>
    private static void Add(List<Vector3> canopies, Vector3 middle)
    {
        foreach (var known in canopies)
        {
            if (Vector3.Distance(known, middle) < Openings.CanopySize)
                return;
        }
        canopies.Add(middle);
    }

    private void Update()
    {
        if (_knownChanges == MeshRenderer.staticChanges)
            return;
        _knownChanges = MeshRenderer.staticChanges;
        _known.Clear();
        foreach (var solid in MeshRenderer.shown)
        {
            if (!solid.isStatic || solid.alpha < 1)
                continue;
            var bounds = solid.mesh.hidingBounds.Through(solid.transform.toWorld);
            if (bounds.max.Y > LeastHeight)
                _known.Add((bounds, solid));
        }
    }
}
