/*
 * Holds a level in memory and converts it from and to the bytes of its file. The format has no
 * field names or offsets, so Read and Write must go through the same parts in the same order:
 * header, tiles, objects, entities, then light and weather. Each table of names comes before the
 * entries that point into it, which lets Read check every index as it arrives. Whether the named
 * resources exist is left to Level.
 */
using Grimsquad.Presentation;

namespace Grimsquad.Mapgen;

/// <summary>The content of a level file. Lengths are in metres, and angles in 1/256 of a turn.</summary>
public sealed class LevelData
{
    public const int FILE_VERSION = 1;
    /// <summary>
    /// A scale is stored in one byte, so 1 becomes 64 and the largest possible scale is 255 / 64,
    /// just under 4.
    /// </summary>
    public const float SCALE_PRECISION = 1 / 64f;

    /// <summary>
    /// Lengths are signed 16-bit counts of centimetres, so they reach from -327.68 to 327.67.
    /// </summary>
    private const float Precision = 0.01f;

    /// <param name="tileId">Index in the table, from 1. Below 1, the cell is empty.</param>
    public readonly record struct LevelTile(int tileId, byte rotation);

    /// <param name="objectId">Index in the table, from 0.</param>
    public readonly record struct LevelObject(int objectId, Vector3 position,
        byte rotationX, byte rotationY, byte rotationZ, Vector3 scale);

    /// <inheritdoc cref="LevelObject"/>
    public readonly record struct LevelEntity(int entityId, float positionX, float positionZ, byte rotationY, byte[] serializedData);

    public byte campaignDropBoxes;
    /// <summary>
    /// Counted in whole tiles and added to a tile's index before it is scaled: with an origin of
    /// -10, column 0 lies at -50 m.
    /// </summary>
    public int mapOriginX, mapOriginZ;
    public string[] tilePrefabFilenames = [], objectPrefabFilenames = [], entityPrefabFilenames = [];

    /// <summary>Indexed by x and z.</summary>
    public LevelTile[,] tiles = new LevelTile[0, 0];
    public LevelObject[] objects = [];
    public LevelEntity[] entities = [];
    public DayTimeConfig dayTimeConfig = new();

    /// <summary>
    /// Reads a whole file. Throws <see cref="InvalidDataException"/> or <see cref="EndOfStreamException"/> at the first fault.
    /// </summary>
    public static LevelData Read(ByteBuffer file)
    {
        // The size is tested first, so that a tiny or missing file is reported as no level and not
        // as one that ends too early.
        if (file.size < 4 || file.ReadChar() != 'L' || file.ReadChar() != 'v' || file.ReadChar() != 'l')
            throw new InvalidDataException("This is no level.");
        if (file.ReadInt8() is var version and not FILE_VERSION)
            throw new InvalidDataException($"The level is of version {version}; this game reads version {FILE_VERSION}.");
        var level = new LevelData { campaignDropBoxes = file.ReadByte() };
        int width = ReadCount(file), height = ReadCount(file);
        (level.mapOriginX, level.mapOriginZ) = (file.ReadInt16(), file.ReadInt16());

        level.tilePrefabFilenames = ReadList(file, ReadName);
        // A tile takes three bytes, two for its index and one for its rotation, so 100 x 100 tiles
        // need 30000. Testing this first keeps a false size from allocating a huge array. The long
        // is needed because 32767 x 32767 x 3 doesn't fit in an int.
        if (width * height * 3L > file.size)
            throw new InvalidDataException($"The file is too short for {width} x {height} tiles.");
        level.tiles = new LevelTile[width, height];
        // Tiles are stored row by row, with x running fastest, although the array is indexed by x
        // first. Write uses the same nesting.
        for (int z = 0; z < height; z++)
        {
            for (int x = 0; x < width; x++)
                level.tiles[x, z] = new LevelTile(Index(file.ReadInt16(), level.tilePrefabFilenames, first: 1), file.ReadByte());
        }
        level.objectPrefabFilenames = ReadList(file, ReadName);
        // ReadObject checks against the table of this level, which therefore has to be filled by
        // now. The same goes for ReadEntity below.
        level.objects = ReadList(file, level.ReadObject);
        level.entityPrefabFilenames = ReadList(file, ReadName);
        level.entities = ReadList(file, level.ReadEntity);
        level.dayTimeConfig = ReadDayTime(file);
        return level;
    }

    /// <summary>
    /// Writes into a new buffer and leaves the level unchanged. Throws InvalidDataException if a
    /// list is too long for its 16-bit count.
    /// </summary>
    public ByteBuffer Write()
    {
        var file = new ByteBuffer();
        foreach (char letter in "Lvl")
            file.WriteChar(letter);
        file.WriteInt8(FILE_VERSION);
        file.WriteByte(campaignDropBoxes);
        foreach (int number in (ReadOnlySpan<int>)[tiles.GetLength(0), tiles.GetLength(1), mapOriginX, mapOriginZ])
            file.WriteInt16(number);

        WriteList(file, tilePrefabFilenames, file.WriteString);
        for (int z = 0; z < tiles.GetLength(1); z++)
        {
            for (int x = 0; x < tiles.GetLength(0); x++)
            {
                file.WriteInt16(tiles[x, z].tileId);
                file.WriteByte(tiles[x, z].rotation);
            }
        }
        WriteList(file, objectPrefabFilenames, file.WriteString);
        WriteList(file, objects, piece =>
        {
            file.WriteInt16(piece.objectId);
            WritePlace(file, piece.position);
            foreach (byte angle in (ReadOnlySpan<byte>)[piece.rotationX, piece.rotationY, piece.rotationZ])
                file.WriteByte(angle);
            // Parts of a step are cut off: 1.5 is stored as 96 exactly, while 1.51 also becomes
            // 96.
            foreach (float scale in (ReadOnlySpan<float>)[piece.scale.X, piece.scale.Y, piece.scale.Z])
                file.WriteFloat8(scale, SCALE_PRECISION);
        });
        WriteList(file, entityPrefabFilenames, file.WriteString);
        WriteList(file, entities, entity =>
        {
            file.WriteInt16(entity.entityId);
            WriteLength(file, entity.positionX);
            WriteLength(file, entity.positionZ);
            file.WriteByte(entity.rotationY);
            file.WriteBytes(entity.serializedData);
        });
        WriteDayTime(file, dayTimeConfig);
        return file;
    }

    /// <summary>The middle of a tile.</summary>
    public Vector3 PlaceOf(int x, int z) => new(Level.TILE_WIDTH * (x + mapOriginX), 0, Level.TILE_HEIGHT * (z + mapOriginZ));

    public static float AngleFromInt8(int angle) => angle * 360f / 256;
    /// <summary>
    /// Going through int cuts off the fraction, and the byte then keeps only the position within a
    /// turn: 90 gives 64, and -90 gives -64, which wraps to 192, or 270 degrees.
    /// </summary>
    public static byte AngleToInt8(float degrees) => (byte)(int)(degrees * 256 / 360);

    /// <summary>
    /// Arguments are evaluated from left to right, so their order here is the order of bytes in the
    /// file.
    /// </summary>
    private LevelObject ReadObject(ByteBuffer file) =>
        new(Index(file.ReadInt16(), objectPrefabFilenames), ReadPlace(file), file.ReadByte(), file.ReadByte(), file.ReadByte(),
            new Vector3(file.ReadUnsignedFloat8(SCALE_PRECISION), file.ReadUnsignedFloat8(SCALE_PRECISION),
                file.ReadUnsignedFloat8(SCALE_PRECISION)));

    /// <summary>
    /// An entity has no height in the file, only x and z. Its settings come last, as a 16-bit
    /// length and that many bytes, and aren't interpreted here.
    /// </summary>
    private LevelEntity ReadEntity(ByteBuffer file) =>
        new(Index(file.ReadInt16(), entityPrefabFilenames), file.ReadFloat16(Precision), file.ReadFloat16(Precision),
            file.ReadByte(), file.ReadBytes());

    /// <summary>
    /// The initialisers run in the order in which they are written, and each one advances the file.
    /// Sorting them would break the format; WriteDayTime has to match.
    /// </summary>
    private static DayTimeConfig ReadDayTime(ByteBuffer file)
    {
        var time = new DayTimeConfig
        {
            SkyColor = file.ReadColor(), EquatorColor = file.ReadColor(), GroundColor = file.ReadColor(),
            RainType = ReadKind<RainType>(file), LightType = ReadKind<LightType>(file),
            Color = file.ReadColor(), Intensity = file.ReadFloat16(Precision), Rotation = ReadPlace(file),
            Range = file.ReadFloat16(Precision), SpotAngle = file.ReadFloat16(Precision), IsNight = file.ReadByte() != 0,
        };
        if (time.Intensity < 0)
            throw new InvalidDataException($"The level's light has an intensity of {time.Intensity}.");
        // Air isn't stored. It is worked out from the settings above, so they must be complete
        // first.
        time.Air = DayTimes.AirOf(time);
        return time;
    }

    private static void WriteDayTime(ByteBuffer file, DayTimeConfig time)
    {
        foreach (var color in (ReadOnlySpan<Color>)[time.SkyColor, time.EquatorColor, time.GroundColor])
            file.WriteColor(color);
        file.WriteByte((byte)time.RainType);
        file.WriteByte((byte)time.LightType);
        file.WriteColor(time.Color);
        WriteLength(file, time.Intensity);
        // The remainder lies between -180 and 180 and points the same way: 330 becomes -30 and is
        // stored as -3000.
        WritePlace(file, new Vector3(Turn(time.Rotation.X), Turn(time.Rotation.Y), Turn(time.Rotation.Z)));
        WriteLength(file, time.Range);
        WriteLength(file, time.SpotAngle);
        file.WriteByte(time.IsNight ? (byte)1 : (byte)0);

        // Only angles below 327 degrees can be written.
        static float Turn(float degrees) => MathF.IEEERemainder(degrees, 360);
    }

    /// <summary>
    /// Any byte can be cast to an enum, so the value is looked up among the defined ones before it
    /// is let through.
    /// </summary>
    private static T ReadKind<T>(ByteBuffer file) where T : struct, Enum
    {
        var kind = (T)Enum.ToObject(typeof(T), file.ReadByte());
        return Enum.IsDefined(kind) ? kind : throw new InvalidDataException($"There is no {typeof(T).Name} {kind}.");
    }

    private static Vector3 ReadPlace(ByteBuffer file) =>
        new(file.ReadFloat16(Precision), file.ReadFloat16(Precision), file.ReadFloat16(Precision));

    private static void WritePlace(ByteBuffer file, Vector3 place)
    {
        for (int axis = 0; axis < 3; axis++)
            WriteLength(file, place[axis]);
    }

    /// <summary>Writes a length, rounded to the nearest centimetre. The buffer alone would cut off fractions of a step.</summary>
    private static void WriteLength(ByteBuffer file, float length) =>
        file.WriteFloat16(length + MathF.CopySign(Precision / 2, length), Precision);

    private static string ReadName(ByteBuffer file) => file.ReadString();

    /// <summary>
    /// Counts are signed 16-bit numbers, also for the map's width and height. Zero is a valid,
    /// empty list; the bytes FF FF read as -1 and are refused.
    /// </summary>
    private static int ReadCount(ByteBuffer file)
    {
        int count = file.ReadInt16();
        return count >= 0 ? count : throw new InvalidDataException($"The level has a list of {count} entries.");
    }

    /// <summary>
    /// The list grows with the entries that are really there, so a count that is too high ends in
    /// an EndOfStreamException from the buffer.
    /// </summary>
    private static T[] ReadList<T>(ByteBuffer file, Func<ByteBuffer, T> read)
    {
        int count = ReadCount(file);
        List<T> list = [];
        for (int i = 0; i < count; i++)
            list.Add(read(file));
        return [.. list];
    }

    private static void WriteList<T>(ByteBuffer file, T[] list, Action<T> write)
    {
        // ReadCount would take 32768 for -32768 and refuse the file.
        if (list.Length > short.MaxValue)
            throw new InvalidDataException($"A level can't have lists of {list.Length} entries.");
        file.WriteInt16(list.Length);
        foreach (var entry in list)
            write(entry);
    }

    /// <summary>
    /// Returns the id unchanged if the table has it. With a table of three names, objects and
    /// entities may use 0 to 2 and tiles 1 to 3. When counting starts at 1, zero and negative ids
    /// pass as well, because they stand for an empty cell; users must test for that before they
    /// look up a name.
    /// </summary>
    private static int Index(int id, string[] table, int first = 0) =>
        id - first < table.Length && (id >= 0 || first > 0) ? id
            : throw new InvalidDataException($"The level has {table.Length} kinds of pieces, but uses number {id}.");
}
