/*
 * Arranges street furniture on a tile of pavement, one method for each arrangement. They hold no
 * shapes of their own: each call of Put gives x along the kerb, z towards the road, a heading in
 * degrees and the action that draws the prop. Positions stay within 2.1 m of the middle along x,
 * and z runs from 0.5 to 1.9, which keeps the side of the houses free. A new arrangement should
 * keep to these ranges.
 */
namespace Grimsquad.Content.City;

/// <summary>Street furniture for tiles of pavement. The road lies ahead, and the half towards the houses stays free for walking.</summary>
internal static class Corners
{
    /// <summary>
    /// The usual z of slim things such as lamps, bins and meters, in metres from the middle of the
    /// tile.
    /// </summary>
    private const float Kerbside = 1.75f;

    public static void LampAndBench(Draft draft)
    {
        // The lamp comes from the district, so the same arrangement suits different parts of the
        // city.
        draft.Put(-1.6f, Kerbside, 0, draft.district.lamp);
        // At heading 0 a bench has its back to negative z, as it does at a wall. Turned by 180
        // degrees it has its back to the road and looks at the houses.
        draft.Put(0.4f, Kerbside, 180, Furniture.Bench);
        draft.Put(1.95f, Kerbside, 0, Furniture.Bin);
    }

    public static void LampAndTree(Draft draft)
    {
        draft.Put(-1.9f, Kerbside, 0, draft.district.lamp);
        // Trees stand further in than lamps, at 1.3 instead of 1.75.
        draft.Put(0.9f, 1.3f, 0, Greenery.StreetTree);
    }

    public static void LampAndSign(Draft draft)
    {
        draft.Put(0, Kerbside, 0, draft.district.lamp);
        draft.Put(1.6f, Kerbside, 90, Signals.RouteSign);
        draft.Put(-1.7f, Kerbside, 0, Furniture.Hydrant);
    }

    public static void TreeAndBench(Draft draft)
    {
        draft.Put(-1.2f, 1.3f, 0, Greenery.StreetTree);
        draft.Put(1.1f, 1.5f, 180, Furniture.Bench);
    }

    public static void Trees(Draft draft)
    {
        draft.Put(-1.5f, 1.3f, 0, Greenery.StreetTree);
        draft.Put(1.5f, 1.3f, 0, Greenery.StreetTree);
        draft.Put(0, Kerbside, 0, Furniture.Meter);
    }

    public static void Kiosks(Draft draft)
    {
        draft.Put(-1, Kerbside, 180, Furniture.NewsBoxes);
        draft.Put(1.2f, 1.6f, 180, Furniture.PhoneBooth);
    }

    public static void Post(Draft draft)
    {
        draft.Put(-0.9f, Kerbside, 180, Furniture.LetterBox);
        draft.Put(0.6f, Kerbside, 0, Furniture.Meter);
        draft.Put(1.8f, Kerbside, 0, Furniture.Bin);
    }

    public static void BusStop(Draft draft)
    {
        draft.Put(0, 1.2f, 0, Furniture.BusStop);
        draft.Put(2.1f, Kerbside, 0, Furniture.Bin);
    }

    public static void Cafe(Draft draft)
    {
        // The tables reach further towards the houses than most furniture, while the tubs stand at
        // the outer corners near the road.
        draft.Put(-1.1f, 0.9f, 8, Furniture.CafeTable);
        draft.Put(1.4f, 1, -15, Furniture.CafeTable);
        draft.Put(-2.1f, 1.9f, 0, Greenery.Tub);
        draft.Put(2.1f, 1.9f, 0, Greenery.Tub);
    }

    public static void Posters(Draft draft)
    {
        draft.Put(-0.8f, 1.3f, 0, Furniture.PosterColumn);
        draft.Put(1.4f, 1.5f, 0, Furniture.CycleRack);
    }

    public static void Flowers(Draft draft)
    {
        draft.Put(0, 1.5f, 0, Greenery.Bed);
        draft.Put(-2.1f, Kerbside, 0, Furniture.Meter);
    }

    public static void Rubbish(Draft draft)
    {
        draft.Put(-0.7f, 1.4f, 178, Loads.Dumpster);
        draft.Put(1.1f, 1.4f, 0, Loads.Bags);
        draft.Put(1.9f, 1.6f, 12, Loads.WheeledBin);
    }

    public static void Checkpoint(Draft draft)
    {
        draft.Put(-0.9f, 1.3f, 8, Roadworks.Sandbags);
        draft.Put(1.4f, 1.2f, -14, Loads.Crates);
        // At 0.5 this cone is the closest to the houses of all things here.
        draft.Put(-2.1f, 0.5f, 0, Roadworks.Cone);
    }

    public static void Works(Draft draft)
    {
        draft.Put(-0.9f, 1.9f, 4, Roadworks.Trestle);
        draft.Put(1.5f, 1.6f, -6, Roadworks.Barrier);
        draft.Put(-0.3f, 0.9f, 0, Roadworks.Cone);
        draft.Put(0.7f, 0.8f, 0, Loads.Barrel);
    }

    public static void Freight(Draft draft)
    {
        draft.Put(-1.3f, 1.2f, 8, Loads.Pallet);
        draft.Put(0.3f, 1.4f, -5, Loads.Pallet);
        draft.Put(1.7f, 1.3f, 0, Loads.Barrels);
    }

    public static void LampAndFreight(Draft draft)
    {
        draft.Put(-1.9f, Kerbside, 0, draft.district.lamp);
        draft.Put(0, 1.3f, 10, Loads.Crates);
        draft.Put(1.9f, 1.5f, 0, Loads.Barrel);
    }

    public static void Bollards(Draft draft)
    {
        draft.Put(0, 1.9f, 0, Furniture.Bollards);
        draft.Put(1.7f, 0.9f, 25, Loads.Crate);
    }

    public static void Hedge(Draft draft)
    {
        // The hedges cover x from -2.4 to -0.2 and from 0.7 to 2.3. The letter box at 0.3 stands
        // in the gap between them, so a longer hedge would run into it.
        draft.Put(-1.3f, 1.5f, 0, static hedge => Greenery.Hedge(hedge, 2.2f));
        draft.Put(1.5f, 1.5f, 0, static hedge => Greenery.Hedge(hedge, 1.6f));
        draft.Put(0.3f, Kerbside, 180, Furniture.LetterBox);
    }

    public static void LampAndBins(Draft draft)
    {
        draft.Put(-1.5f, Kerbside, 0, draft.district.lamp);
        // Headings of 170 and 186 turn both bins round, each a little off straight so that the row
        // looks used.
        draft.Put(0.3f, 1.5f, 170, Loads.WheeledBin);
        draft.Put(1.1f, 1.55f, 186, Loads.WheeledBin);
        draft.Put(2, 1.3f, 0, Loads.Bags);
    }
}
