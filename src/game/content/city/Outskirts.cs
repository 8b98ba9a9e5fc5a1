using Grimsquad.Mapgen;
using Grimsquad.Missions;

namespace Grimsquad.Content.City;

/// <summary>
/// The land around a city, which is visible over its walls: fields and farms that are laid ahead of the player, and towers that sink behind
/// the horizon as the player moves away.
/// </summary>
internal static class Outskirts
{
    /// <summary>The side of a field, in metres.</summary>
    internal const int Field = 33;

    private const int Reach = 3, Fields = 70;

    /// <summary>Lower than any water of the city.</summary>
    private const float Depth = -5;

    private const float TowerApart = 42, TowerDistance = 14;

    private static readonly Model
        Land = new(OldTown.Theme.district, 3, DrawLand),
        Farm = new(OldTown.Theme.district, 4, DrawFarm),
        Tower = new(OldTown.Theme.district, 5, DrawTower);

    private static readonly Template Tile = new("Field", static tile => AddField(tile, Land, Farm));

    /// <summary>Adds the land around a finished city.</summary>
    /// <param name="visitor">The fields follow this object.</param>
    public static void Surround(MapGenerator city, SceneObject visitor) =>
        Surround(Vector3.Zero, city.map.width, city.map.height, visitor);

    /// <summary>Adds the land around a hand-made level.</summary>
    public static void Surround(LevelData level, SceneObject visitor) =>
        Surround(Level.Origin + new Vector3(level.mapOriginX, 0, level.mapOriginZ) * CityPlan.CellSize,
            level.tiles.GetLength(0), level.tiles.GetLength(1), visitor);

    /// <param name="first">The middle of the first tile.</param>
    private static void Surround(Vector3 first, int columns, int rows, SceneObject visitor)
    {
        var size = new Vector3(columns, 0, rows) * CityPlan.CellSize;
        var corner = first + new Vector3(-CityPlan.CellSize / 2, Depth, -CityPlan.CellSize / 2);
        _ = new SceneObject("Outskirts", land =>
        {
            land.transform.position = corner;
            land.Add<CityGround>(ground => ground.size = size);
            land.Add<TerrainManager>(fields =>
            {
                fields.playerGameObject = visitor;
                fields.referenceTerrain = land;
                fields.PrefabDistibutor = Tile;
                fields.TerrainSize = Field;
                fields.spread = Reach;
                fields.TERRAIN_BUFFER_COUNT = Fields;
            });
            Woods.Plant(land, visitor);
            for (float x = 0; x < size.X; x += TowerApart)
            {
                AddTower(land, new Vector3(x, 0, size.Z + TowerDistance));
                AddTower(land, new Vector3(x + TowerApart / 2, 0, -TowerDistance));
            }
            for (float z = 0; z < size.Z; z += TowerApart)
            {
                AddTower(land, new Vector3(size.X + TowerDistance, 0, z));
                AddTower(land, new Vector3(-TowerDistance, 0, z + TowerApart / 2));
            }
        });
    }

    private static void AddTower(SceneObject land, Vector3 place)
    {
        var source = land.AddChild("Site", site => site.transform.localPosition = place);
        var shown = land.AddChild("Tower", tower =>
        {
            tower.transform.localPosition = place;
            AddTo(tower, Tower);
        });
        source.Add<SphericalAttenuateTransform>(far => (far.sourceTransform, far.outputTransform) = (source.transform, shown.transform));
    }

    /// <param name="things">
    /// Objects on the field. They are hidden where the field touches a city, as they would rise out of its water.
    /// </param>
    internal static void AddField(SceneObject field, Model ground, Model things)
    {
        AddTo(field, ground);
        field.Add<UnderCity>();
        field.AddChild("Things", standing =>
        {
            AddTo(standing, things);
            standing.Add<UnderCity>(static under => under.isTall = true);
        });
    }

    /// <summary>Adds a model that can move. The land is laid again and again, so it must not be merged with the city.</summary>
    private static void AddTo(SceneObject piece, Model model)
    {
        model.AddTo(piece, castsShadow: false);
        piece.Get<MeshRenderer>()!.isStatic = false;
    }

    private static void DrawLand(Draft draft)
    {
        const float Half = Field / 2f, Strip = Field / 4f;
        var (mesh, chance) = (draft.mesh, draft.chance);
        Color[] crops = [Color.Hex("6E8A55"), Color.Hex("8C9A5A"), Color.Hex("B09A5C"), Color.Hex("5F7D5A")];
        for (int i = 0; i < 16; i++)
        {
            float x = i % 4 * Strip - Half, z = i / 4 * Strip - Half;
            mesh.Ground(x, z, x + Strip, z + Strip, 0, crops[(i * 7 + i / 4) % crops.Length].Times(chance.Range(0.9f, 1.05f)));
        }
        mesh.Ground(-Half, -1.6f, Half, 1.6f, 0.05f, Palette.DarkAsphalt);
    }

    private static void DrawFarm(Draft draft)
    {
        const float Half = Field / 2f;
        var (mesh, chance) = (draft.mesh, draft.chance);
        for (int i = 0; i < 9; i++)
        {
            float x = chance.Range(-Half + 2, Half - 2), z = chance.Range(3.5f, Half - 2) * (i % 2 == 0 ? 1 : -1),
                size = chance.Range(1.2f, 2);
            mesh.Bar(new(x, 0, z), new(x, size * 1.3f, z), 0.3f, Palette.Wood);
            mesh.Blob(new(x, size * 1.8f, z), new Vector3(size), Palette.DarkLeaf, Palette.Leaf, i);
        }
        using (mesh.At(8, 0, 6.5f, 90))
        {
            mesh.Box(-3, 0, -2.2f, 3, 2.8f, 2.2f, Palette.Brick, foot: 0.7f);
            foreach (int side in BodyBuilder.Sides)
                mesh.Face([new(-3.3f, 2.7f, side * 2.6f), new(3.3f, 2.7f, side * 2.6f), new(3.3f, 4.4f, 0), new(-3.3f, 4.4f, 0)],
                    Palette.Slate, new Vector3(0, 1, 0));
        }
    }

    private static void DrawTower(Draft draft)
    {
        const float Half = 4, Height = 26, Storey = 2.4f;
        var mesh = draft.mesh;
        var wall = Color.Hex("5E5678");
        mesh.Box(-Half, 0, -Half, Half, Height, Half, wall, foot: 0.6f);
        for (int side = 0; side < 4; side++)
        {
            using (mesh.At(0, 0, 0, side * 90))
            {
                for (float y = 3; y < Height - Storey; y += Storey)
                {
                    for (int i = 0; i < 4; i++)
                    {
                        bool isLit = draft.lateChance.value < 0.15f && Lights.areOn;
                        float x = -Half + 0.6f + i * 1.8f;
                        using (mesh.At(0, 0, -Half))
                            mesh.Pane(x, y, x + 1.2f, y + 1.3f, 0.02f, isLit ? Palette.Lamp.Glowing(0.5f) : wall.Times(0.72f));
                    }
                }
            }
        }
    }

    /// <summary>Knows which part of the land is covered by the city.</summary>
    private sealed class CityGround : Component
    {
        public static CityGround? current;

        public Vector3 size;

        protected override void OnEnable() => current = this;

        /// <param name="isTall">Hides the piece as soon as the city covers any part of it.</param>
        public bool Hides(Vector3 middle, bool isTall)
        {
            var place = middle - transform.position;
            float half = isTall ? -Field / 2f : Field / 2f;
            return place.X - half >= 0 && place.Z - half >= 0 && place.X + half <= size.X && place.Z + half <= size.Z;
        }
    }

    /// <summary>Draws a field only where no city covers it.</summary>
    private sealed class UnderCity : Component
    {
        public bool isTall;

        protected override void OnEnable() => Get<MeshRenderer>()!.enabled = !CityGround.current!.Hides(transform.position, isTall);
    }
}
