using Raylib_cs;

namespace Grimsquad.Desktop.Drawing;

/// <summary>
/// Draws all figures in view. The positions of their limbs are uploaded as one texture with a row for each figure, so that all figures of a
/// model are drawn with one call.
/// </summary>
internal sealed unsafe class FigureCrowd : IDisposable
{
    private const int RowLength = Bones.Count * 3 + 3, Most = 1024, Textures = 3, TextureSlot = 12;

    // In metres, for a figure of normal size: how far it, its shadow and its arms reach from its middle.
    private const float Reach = 1.3f, ShadowReach = 3.5f, Girth = 0.9f;

    // In metres from the middle of the picture, where the player is: silhouettes are shown up to the first distance, and fade from the
    // second on.
    private const float HiddenReach = 12, HiddenFadeFrom = 8;

    // Up to this many figures of a model have detailed silhouettes.
    private const int FewSilhouettes = 4;

    /// <summary>How much a dense crowd around the leader is darkened. It keeps its colours, by which players know each kind.</summary>
    private const float Gloom = 0.6f;

    // The outlines of squad-mates, as shares of the leader's: their width, and how much of its colour is mixed into theirs.
    private const float MateEdge = 0.75f, MateEdgeColor = 0.5f;

    /// <summary>The share of their outline's width that squad-mates lose while enemies press the leader.</summary>
    private const float MateEdgeLost = 0.5f;

    // The opacity of outlines, as a share of the silhouette's: usually, and for the leader.
    private const float EdgeStrength = 1.2f, LeaderEdgeStrength = 2;

    // In metres: how far a machine that hides people reaches from its middle, and up.
    private const float MachineReach = 7, MachineHeight = 10;

    // From this scale on, an enemy is a giant.
    private const float Giant = 1.5f;

    /// <summary>The least opacity of the marked figure's silhouette and edge.</summary>
    private const float MarkedOpacity = 0.8f;

    /// <summary>How much a figure grows when it is about to strike, as a share of its size.</summary>
    private const float Swelling = 0.15f;

    /// <summary>Extra light for the squad.</summary>
    public static readonly Vector3 SquadLift = new(1, 0.9f, 0.8f);

    private readonly Dictionary<FigureModel, Group> _groups = [];
    private readonly Vector4[] _rows = new Vector4[RowLength * Most];
    private readonly uint[] _textures = new uint[Textures];
    private readonly List<Group> _hidden = [];
    private int _texture;
    private Vector3 _middle;
    private Group? _leader;

    /// <summary>How dense the crowd around the leader is, from 0 to 1.</summary>
    private float _crush;

    /// <summary>The marked figure and its group, if it is in the picture.</summary>
    private (Group group, Figure figure)? _marked;

    /// <summary>The figures in the picture that are about to strike, and their groups.</summary>
    private readonly List<(Group group, Figure figure)> _striking = [];

    /// <summary>Whether a living giant is in the picture.</summary>
    public bool hasGiants { get; private set; }

    /// <summary>Whether dead people lie in the picture.</summary>
    public bool hasFallen { get; private set; }

    /// <summary>Whether the player's own figure is in the picture.</summary>
    public bool hasLeader => _leader != null;

    /// <summary>
    /// Position of the leader, else of the highlighted figure nearest to the middle of the picture, or a far one if there is none.
    /// </summary>
    public Vector3 foremost { get; private set; }

    /// <summary>How hard enemies press the leader, from 0 to 1.</summary>
    public float press { get; private set; }

    private sealed class Group(FigureModel model)
    {
        public readonly GpuMesh mesh = new(model.mesh);
        public readonly GpuMesh shadow = new(model.hasExactShadow ? model.mesh : ShadowShape.Of(model.mesh));

        // For silhouettes and outlines.
        public readonly GpuMesh outline = new(ShadowShape.JoinCorners(model.mesh));

        // The solid figures in the picture, those of which only the shadow may be in it, and the transparent ones, which have no shadow.
        public readonly List<Figure> whole = [], outside = [], clear = [];

        /// <summary>How many giants come first in the list of the whole ones.</summary>
        public int giants;
        public int firstRow;
        public int firstClear => firstRow + whole.Count + outside.Count;
        public float silhouette;
        public (int firstRow, int count) hidden;
        public bool standsOut;
    }

    public FigureCrowd()
    {
        // There are several, so that none is written while it is still being drawn from.
        for (int i = 0; i < Textures; i++)
        {
            uint texture = Rlgl.LoadTexture(null, RowLength, Most, PixelFormat.UncompressedR32G32B32A32, 1);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MIN_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
            Rlgl.TextureParameters(texture, Rlgl.TEXTURE_MAG_FILTER, Rlgl.TEXTURE_FILTER_NEAREST);
            _textures[i] = texture;
        }
    }

    /// <summary>Finds the figures in view, and uploads their poses.</summary>
    public void Gather(in CameraView view)
    {
        foreach (var group in _groups.Values)
        {
            group.whole.Clear();
            group.outside.Clear();
            group.clear.Clear();
            (group.silhouette, group.giants) = (0, 0);
        }
        (_middle, hasGiants, hasFallen, _marked, _leader, press, _crush) = (view.middle, false, false, null, null, 0, 0);
        foremost = new Vector3(1e6f);
        _striking.Clear();
        int count = 0;
        bool isFilm = view.isFilm; // films need no mark for the leader
        foreach (var figure in Figure.shown)
        {
            if (count == Most)
                continue;
            float scale = ScaleOf(figure);
            var middle = figure.transform.position + new Vector3(0, scale, 0);
            bool isInPicture = view.frustum.Sees(middle, Reach * scale);
            bool isClear = figure.clarity > 0;
            if (!isInPicture && (isClear || !view.frustum.Sees(middle, ShadowReach * scale)))
                continue;
            if (!_groups.TryGetValue(figure.model, out var group))
                _groups[figure.model] = group = new Group(figure.model);
            if (isInPicture && IsGiant(figure))
                group.whole.Insert(group.giants++, figure);
            else
                (isClear ? group.clear : isInPicture ? group.whole : group.outside).Add(figure);
            hasGiants |= group.giants > 0;
            hasFallen |= isClear;
            if (isInPicture)
                group.silhouette = MathF.Max(group.silhouette, SilhouetteOf(figure));
            if (isInPicture && figure.isMarked)
                _marked = (group, figure);
            if (isInPicture && figure.alarm > 0)
                _striking.Add((group, figure));
            group.standsOut = figure.standsOut;
            if (isInPicture && figure.isForemost && !isFilm)
            {
                (_leader, press, _crush) = (group, figure.press, figure.crush);
                foremost = figure.transform.position;
            }
            if (figure.standsOut && _leader == null
                && Vector3.DistanceSquared(figure.transform.position, _middle) < Vector3.DistanceSquared(foremost, _middle))
                foremost = figure.transform.position;
            count++;
        }
        if (count > 0)
            Upload();
    }

    /// <param name="lift">Extra light for him.</param>
    public void DrawLeader(ShaderProgram program, Vector3 lift)
    {
        if (_leader == null)
            return;
        Light(program, lift, gloom: 0, calm: 0);
        Draw(_leader.mesh, program, _leader.firstRow, _leader.whole.Count);
    }

    /// <summary>Draws the other highlighted figures.</summary>
    /// <param name="lift">Extra light for them.</param>
    public void DrawMates(ShaderProgram program, Vector3 lift)
    {
        Light(program, lift, gloom: 0, calm: 0);
        Draw(program, standingOut: true);
    }

    /// <summary>Draws all others except giants.</summary>
    public void DrawOthers(ShaderProgram program)
    {
        Light(program, Vector3.Zero, _crush * Gloom, calm: 0);
        Draw(program, standingOut: false);
    }

    public void DrawGiants(ShaderProgram program)
    {
        Light(program, Vector3.Zero, gloom: 0, calm: 1);
        foreach (var group in _groups.Values)
            Draw(group.mesh, program, group.firstRow, group.giants);
    }

    /// <summary>Draws the figures that hide people.</summary>
    public void DrawMachines(ShaderProgram program)
    {
        program.Use();
        Light(program, Vector3.Zero, gloom: 0, calm: 0);
        foreach (var (model, group) in _groups)
        {
            if (model.hidesPeople)
                Draw(group.mesh, program, group.firstRow, group.whole.Count);
        }
    }

    /// <summary>Draws the dead who lie, through whom the ground shows.</summary>
    public void DrawFallen(ShaderProgram program)
    {
        Light(program, Vector3.Zero, gloom: 0, calm: 0);
        foreach (var group in _groups.Values)
            Draw(group.mesh, program, group.firstClear, group.clear.Count);
    }

    /// <summary>Adds the figures that hide people.</summary>
    public void Raise(Skyline skyline)
    {
        foreach (var (model, group) in _groups)
        {
            if (!model.hidesPeople)
                continue;
            foreach (var machine in group.whole)
            {
                var (middle, reach) = (machine.transform.position, new Vector3(MachineReach, 0, MachineReach));
                skyline.Raise(new Bounds(middle - reach, middle + reach + new Vector3(0, MachineHeight, 0)));
            }
        }
    }

    /// <summary>Sets all that differs between the kinds of figures.</summary>
    private void Light(ShaderProgram program, Vector3 lift, float gloom, float calm)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        program.Set("lift", lift);
        program.Set("foremost", foremost);
        program.Set("gloom", gloom);
        program.Set("calm", calm);
    }

    private void Draw(ShaderProgram program, bool standingOut)
    {
        foreach (var (model, group) in _groups)
        {
            if (group.standsOut == standingOut && group != _leader && !model.hidesPeople)
                Draw(group.mesh, program, group.firstRow + group.giants, group.whole.Count - group.giants);
        }
    }

    /// <summary>Whether scenery may hide a part of the leader.</summary>
    public bool MayHideLeader(Vector3 eye, Skyline skyline) => _leader != null && FindHidden(_leader, eye, skyline);

    /// <summary>Draws only the leader's shape.</summary>
    public void DrawLeaderShape(ShaderProgram program)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        program.Set("shift", Vector3.Zero);
        Draw(_leader!.outline, program, _leader.firstRow, _leader.whole.Count);
    }

    public void DrawLeaderEdge(ShaderProgram program, in CameraView view, Vector4 color, float width) =>
        DrawEdge(program, view, _leader!, _leader!.firstRow, _leader.whole.Count, color, width, LeaderEdgeStrength);

    /// <summary>Draws an outline around the leader's mates, or around giants.</summary>
    public void DrawEdges(ShaderProgram program, in CameraView view, Vector4 color, float width, bool areGiants = false)
    {
        foreach (var group in _groups.Values)
        {
            int count = areGiants ? group.giants : group.standsOut && group != _leader ? group.whole.Count : 0;
            if (count > 0)
                DrawEdge(program, view, group, group.firstRow, count, color with { W = color.W * (areGiants ? 1 : MateEdgeColor) },
                    width * (areGiants ? 1 : MateEdge * (1 - MateEdgeLost * press)));
        }
    }

    /// <summary>Draws an edge around the marked figure, where no solid and no other figure hides it.</summary>
    public void DrawMarkedEdge(ShaderProgram program, in CameraView view, Vector4 color, float width)
    {
        if (_marked is var (group, figure))
            DrawEdge(program, view, group, figure, color, width);
    }

    /// <summary>The same for everybody who is about to strike. The edge grows with the warning.</summary>
    public void DrawStrikingEdges(ShaderProgram program, in CameraView view, Vector4 color, float width)
    {
        foreach (var (group, figure) in _striking)
            DrawEdge(program, view, group, figure, color, width * figure.alarm);
    }

    /// <summary>
    /// Draws silhouettes of the figures that may be hidden. The most visible ones come first, since each pixel is only drawn once.
    /// </summary>
    public void DrawSilhouettes(ShaderProgram program, in CameraView view, Skyline skyline)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        program.Set("shift", Vector3.Zero);
        _hidden.Clear();
        foreach (var group in _groups.Values)
        {
            if (group.silhouette > 0 && group != _leader && FindHidden(group, view.eye, skyline))
                _hidden.Add(group);
        }
        _hidden.Sort(static (one, other) => other.silhouette.CompareTo(one.silhouette));
        foreach (var group in _hidden)
        {
            // Crowds use the boxes of their shadows, because detailed figures take three times as long.
            var (first, count) = group.hidden;
            Draw(group.whole.Count <= FewSilhouettes ? group.outline : group.shadow, program, first, count);
        }
    }

    private void DrawEdge(ShaderProgram program, in CameraView view, Group group, Figure figure, Vector4 color, float width) =>
        DrawEdge(program, view, group, group.firstRow + group.whole.IndexOf(figure), 1, color, width);

    /// <summary>Draws figures shifted to each side. The parts that the figures themselves don't cover form an outline.</summary>
    private void DrawEdge(ShaderProgram program, in CameraView view, Group group, int firstRow, int count, Vector4 color, float width,
        float strength = EdgeStrength)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        program.Set("edge", color);
        program.Set("strength", strength);
        var (right, up) = (view.camera.transform.right * width, view.camera.transform.up * width);
        foreach (var shift in (ReadOnlySpan<Vector3>)[up, right, -up, -right])
        {
            program.Set("shift", shift);
            Draw(group.outline, program, firstRow, count);
        }
    }

    /// <summary>Finds the range of the group's rows that has all figures that may be hidden.</summary>
    private bool FindHidden(Group group, Vector3 eye, Skyline skyline)
    {
        int row = group.firstRow, first = -1, last = -1;
        foreach (var figure in group.whole)
        {
            if (SilhouetteOf(figure) > 0 && skyline.MayHide(figure.transform.position, eye, Girth * ScaleOf(figure)))
                (first, last) = (first < 0 ? row : first, row);
            row++;
        }
        group.hidden = (first, last - first + 1);
        return first >= 0;
    }

    public void DrawShadows(ShaderProgram program)
    {
        program.SetTexture("limbs", TextureSlot, _textures[_texture]);
        foreach (var group in _groups.Values)
            Draw(group.shadow, program, group.firstRow, group.whole.Count + group.outside.Count);
    }

    public void Dispose()
    {
        foreach (var texture in _textures)
            Rlgl.UnloadTexture(texture);
        foreach (var group in _groups.Values)
        {
            group.mesh.Dispose();
            group.outline.Dispose();
            group.shadow.Dispose();
        }
    }

    private static void Draw(GpuMesh mesh, ShaderProgram program, int firstRow, int count)
    {
        if (count == 0)
            return;
        program.Set("firstRow", firstRow);
        mesh.Draw(count);
    }

    private void Upload()
    {
        int rows = 0;
        foreach (var group in _groups.Values)
        {
            group.firstRow = rows;
            Write(group.whole, ref rows);
            Write(group.outside, ref rows);
            Write(group.clear, ref rows);
        }
        _texture = (_texture + 1) % Textures;
        fixed (Vector4* first = _rows)
            Rlgl.UpdateTexture(_textures[_texture], 0, 0, RowLength, rows, PixelFormat.UncompressedR32G32B32A32, first);
    }

    private void Write(List<Figure> figures, ref int rows)
    {
        foreach (var figure in figures)
            Write(figure, rows++);
    }

    private void Write(Figure figure, int index)
    {
        Span<Matrix4x4> places = stackalloc Matrix4x4[Bones.Count];
        figure.model.PlaceLimbs(figure.pose, places);
        var toWorld = Matrix4x4.CreateScale(1 + Swelling * figure.alarm) * figure.transform.toWorld;
        (toWorld.M21, toWorld.M23) = (toWorld.M21 + figure.lean.X * toWorld.M22, toWorld.M23 + figure.lean.Z * toWorld.M22);
        var row = _rows.AsSpan(index * RowLength, RowLength);
        for (int i = 0; i < Bones.Count; i++)
        {
            var place = places[i] * toWorld;
            row[i * 3] = new Vector4(place.M11, place.M21, place.M31, place.M41);
            row[i * 3 + 1] = new Vector4(place.M12, place.M22, place.M32, place.M42);
            row[i * 3 + 2] = new Vector4(place.M13, place.M23, place.M33, place.M43);
        }
        row[^3] = new Vector4(figure.tint.r, figure.tint.g, figure.tint.b, figure.pallor > 0 ? -figure.pallor : figure.flash);
        row[^2] = new Vector4(figure.silhouette.r, figure.silhouette.g, figure.silhouette.b, 1) * SilhouetteOf(figure);
        row[^1] = new Vector4(figure.alarm, figure.isEnemy ? 1 : 0, figure.clarity, 0);
    }

    private static bool IsGiant(Figure figure) => figure.isEnemy && ScaleOf(figure) > Giant;

    private static float ScaleOf(Figure figure) => figure.model.scale * figure.transform.scale.Y;

    private float SilhouetteOf(Figure figure)
    {
        if (figure.silhouette.a <= 0)
            return 0;
        float away = Vector3.Distance(figure.transform.position, _middle);
        float opacity = figure.silhouette.a * Math.Clamp((HiddenReach - away) / (HiddenReach - HiddenFadeFrom), 0, 1);
        return MathF.Max(opacity, figure.isMarked ? MarkedOpacity : MarkedOpacity * figure.alarm);
    }
}
