using Grimsquad.Content.City;

namespace Grimsquad.Screens;

/// <summary>Builds the film's set far below the world: a few streets, half of them won back, and a camera that flies over them.</summary>
internal static class FilmSet
{
    private const int Width = 5, Depth = 4;

    private static readonly Vector3 Place = new(0, -900, 0);

    public static SceneObject Build(RenderTarget picture) => new("Film", set =>
    {
        set.transform.localPosition = Place;
        int district = Chance.Sparkle.Range(0, Districts.All.Count);
        var houses = Miniature.HousesOf(district);
        bool isMirrored = Chance.Sparkle.Range(0, 2) == 1;
        for (int x = 0; x < Width; x++)
        {
            for (int z = 0; z < Depth; z++)
            {
                var at = new Vector3(x - (Width - 1) / 2f, 0, z - (Depth - 1) / 2f) * Miniature.BlockSize;
                bool isWon = (isMirrored ? Width - 1 - x : x) < 3;
                string house = houses[(x * 3 + z * 5) % houses.Length];
                set.AddChild("Block", block =>
                {
                    Miniature.BuildBlock(block, district, house, isWon);
                    block.transform.localPosition = at;
                });
            }
        }
        set.AddChild("Camera", eye =>
        {
            eye.Add<Camera>(camera =>
            {
                camera.target = picture;
                camera.atmosphere = Atmosphere.Dusk with { hazeStart = 60, hazeDepth = 120 };
                camera.followsRigs = false;
                camera.farClip = 300;
                camera.background = Color.Hex("5A4A5E");
            });
            eye.Add<Flight>(flight => flight.isMirrored = isMirrored);
        });
    });

    /// <summary>Glides from the dark streets to the lit ones. It slows down, so that it never reaches the end of the set.</summary>
    private sealed class Flight : Component
    {
        private const float Pace = 3.2f, Way = 40;

        /// <summary>Whether the flight comes from the other side.</summary>
        public bool isMirrored;

        private float _way;

        protected override void Update()
        {
            _way += Time.realDelta * Pace * (1 - _way / Way);
            float side = isMirrored ? -1 : 1;
            transform.localPosition = new Vector3(side * (34 - _way), 40, -62 + _way * 0.35f);
            transform.localRotation = Headings.ToRotation(32, side * (-14 + _way * 0.3f), 0);
        }
    }
}
