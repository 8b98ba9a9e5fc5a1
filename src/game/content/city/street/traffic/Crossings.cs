/*
 * Places small groups of street furniture at a corner by handing builder methods to draft.Put with
 * an offset in x and z and a heading in degrees. The methods keep no state and don't call one
 * another, so a caller can pick a single one per corner. Offsets are mostly negative because the
 * roads lie towards positive x and z.
 */
namespace Grimsquad.Content.City;

/// <summary>Things at corners where two roads meet. The roads lie ahead and to the right, so that corner stays free.</summary>
internal static class Crossings
{
    public static void News(Draft draft)
    {
        draft.Put(-0.4f, -0.5f, 225, Furniture.NewsBoxes);
        draft.Put(0.9f, -1.5f, 0, Furniture.Bin);
    }

    public static void Phone(Draft draft) => draft.Put(-0.8f, -0.8f, 225, Furniture.PhoneBooth);

    public static void Posters(Draft draft) => draft.Put(-0.7f, -0.7f, 0, Furniture.PosterColumn);

    public static void Tubs(Draft draft)
    {
        draft.Put(0.7f, -1, 0, Greenery.Tub);
        draft.Put(-0.2f, -0.2f, 0, Greenery.Tub);
        draft.Put(-1, 0.7f, 0, Greenery.Tub);
    }

    /// <summary>An abandoned guard post.</summary>
    public static void Guard(Draft draft)
    {
        draft.Put(0.1f, 0.1f, 45, Roadworks.Sandbags);
        // Put takes a builder whose one argument is the draft, so a lambda supplies the crate's
        // size.
        draft.Put(-1.2f, -1, 20, static crate => Loads.Crate(crate, 0.8f));
        draft.Put(-1.7f, 0.6f, 0, Roadworks.Cone);
        draft.Put(0.7f, -1.6f, 0, Nooks.FireBarrel);
    }

    public static void Signposts(Draft draft)
    {
        draft.Put(0.1f, -0.2f, 0, Signals.StreetName);
        draft.Put(-1.3f, -0.6f, 225, Furniture.LetterBox);
    }

    public static void Hydrant(Draft draft)
    {
        draft.Put(0.5f, -0.8f, 0, Furniture.Hydrant);
        draft.Put(-1, -0.9f, 225, Furniture.Bench);
    }
}
