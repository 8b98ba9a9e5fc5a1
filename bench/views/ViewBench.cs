/*
 * Plays each wanted game with each seed and hands one row of averages per game to be printed,
 * telling how far houses block the camera's view. Play gives each game a fresh View, which looks
 * at the scene every few frames and finally turns its counts into shares and rates. Within a look
 * the order matters: houses and their walls are gathered first, because the checks of ground,
 * foreground and enemies all end in Hides, which needs them.
 */
using System.Globalization;
using Grimsquad.Combat;
using Grimsquad.Presentation;

namespace Grimsquad.Bench;

/// <summary>
/// Plays missions and live events, and measures how much houses hide of the ground around the player, how many enemies near him, and how
/// often houses make way. "views 1,3,horde 1-2" plays missions 1 and 3 and the horde, each with seeds 1 and 2.
/// </summary>
internal static class ViewBench
{
    private const int MostFrames = 9000, FramesBetweenLooks = 15;

    // In metres.
    private const float Reach = 10, Grid = 1, Knees = 0.5f;

    public static void Run(string[] args)
    {
        string[] wanted = (args.ElementAtOrDefault(0) ?? "1,3,6,9,horde,feast").Split(',');
        // A count, not a list: 2 plays seeds 1 and 2.
        int seeds = int.Parse(args.ElementAtOrDefault(1) ?? "1", CultureInfo.InvariantCulture);
        GameScenes.Register();
        Measure.Print(wanted.SelectMany(play => Enumerable.Range(1, seeds).Select(seed => Play(play, seed))).ToArray());
    }

    private static object Play(string play, int seed)
    {
        View view = new();
        NewGame.Watch(play, seed, MostFrames, (frame, leader) =>
        {
            if (frame % FramesBetweenLooks == 0)
                view.Look(leader.transform.position, Camera.main!);
        });
        return view.Sum(play, seed);
    }

    /// <summary>What was seen in one game.</summary>
    private sealed class View
    {
        private readonly List<AlphaFadeTrigger> _houses = [];
        private readonly Dictionary<AlphaFadeTrigger, bool> _areOpen = [];
        /// <summary>
        /// Filled when a house is first seen and then kept, so Hides can look up each house in the
        /// list.
        /// </summary>
        private readonly Dictionary<AlphaFadeTrigger, List<MeshRenderer>> _walls = [];
        private readonly List<ObjectInfo> _near = [];
        private int _looks, _ground, _hidden, _enemies, _hiddenEnemies, _sunk, _seenSinking, _open, _worstLooks, _coveredLooks;
        private float _covered;

        public void Look(Vector3 player, Camera camera)
        {
            _looks++;
            _houses.Clear();
            Scenes.FindAll(_houses);
            // Also drops entries without a renderer, so the one read in the loop below can't be
            // null.
            _houses.RemoveAll(static house => house.Renderers.GetInChildren<MeshRenderer>()?.isHouse != true);
            foreach (var house in _houses)
            {
                if (!_walls.TryGetValue(house, out var walls))
                    house.Renderers.GetAllInChildren(_walls[house] = walls = []);
                bool isOpen = house.Renderers.GetInChildren<MeshRenderer>()!.alpha < 1;
                // Counts only the change from closed to open. A house first seen open falls back
                // to its present state and isn't counted, and alpha going 1, 0.6, 0.3 counts once.
                if (isOpen && !_areOpen.GetValueOrDefault(house, isOpen))
                {
                    _sunk++;
                    _seenSinking += IsInPicture(camera, house.transform.position) ? 1 : 0;
                }
                _open += isOpen ? 1 : 0;
                _areOpen[house] = isOpen;
            }
            int ground = 0, hidden = 0;
            for (float x = -Reach; x <= Reach; x += Grid)
            {
                for (float z = -Reach; z <= Reach; z += Grid)
                {
                    var place = player + new Vector3(x, 0, z);
                    // Keeps a circle out of the 21 by 21 grid. Points outside the picture or off
                    // the walkable ground count neither as ground nor as hidden.
                    if (x * x + z * z > Reach * Reach || !IsInPicture(camera, place) || !Navigation.TryNearest(place, 0.1f, out _))
                        continue;
                    ground++;
                    hidden += IsHidden(place, camera) ? 1 : 0;
                }
            }
            (_ground, _hidden) = (_ground + ground, _hidden + hidden);
            // Rounding down does no harm: of 57 points the limit is 5, and 6 hidden points are
            // more than a tenth.
            _worstLooks += hidden > ground / 10 ? 1 : 0;
            float covered = MeasureForeground(player, camera);
            _covered += covered;
            // Of 144 points, 22 are enough.
            _coveredLooks += covered > 0.15f ? 1 : 0;
            foreach (var enemy in LevelInfo.Instance!.getAliveObjectsInArea(player, Reach, HealthType.TYPE_HOSTILE, _near))
            {
                _enemies++;
                _hiddenEnemies += IsHidden(enemy.obj.transform.position, camera) ? 1 : 0;
            }
        }

        public object Sum(string play, int seed)
        {
            // Reckons 3600 frames to the minute, so 600 looks, 15 frames apart, make 2.5 minutes.
            float minutes = _looks * FramesBetweenLooks / 3600f;
            return new
            {
                play, seed, minutes, houses = _houses.Count, hiddenGround = (float)_hidden / _ground,
                looksWithATenthHidden = (float)_worstLooks / _looks, hiddenEnemies = (float)_hiddenEnemies / Math.Max(1, _enemies),
                covered = _covered / _looks, coveredLooks = (float)_coveredLooks / _looks,
                sinkPerMinute = _sunk / minutes,
                sinkInPicturePerMinute = _seenSinking / minutes, openAtOnce = (float)_open / _looks,
            };
        }

        /// <summary>Returns the share of the picture that is covered by houses nearer to the camera than the player.</summary>
        private float MeasureForeground(Vector3 player, Camera camera)
        {
            const int Columns = 16, Rows = 9;
            int covered = 0;
            // Samples the centres of 16 by 9 cells; i = 17 is column 1, row 1. Rays that miss the
            // ground count as uncovered but stay in the divisor.
            for (int i = 0; i < Columns * Rows; i++)
            {
                var place = new Vector2((i % Columns + 0.5f) / Columns * Screen.width, (i / Columns + 0.5f) / Rows * Screen.height);
                if (!camera.ScreenToRay(place).TryMeetHeight(0, out var ground))
                    continue;
                // A negative product means that the house's own position lies on the camera's side
                // of the player, measured along the view.
                covered += _houses.Exists(house => Vector3.Dot(house.transform.position - player, camera.transform.forward) < 0
                    && Hides(house, ground, camera)) ? 1 : 0;
            }
            return (float)covered / (Columns * Rows);
        }

        private bool IsHidden(Vector3 place, Camera camera) => _houses.Exists(house => Hides(house, place, camera));

        /// <summary>
        /// Only walls at full alpha hide anything, so a house stops counting as soon as it starts
        /// to fade. The sightline starts at knee height, not at the ground.
        /// </summary>
        private bool Hides(AlphaFadeTrigger house, Vector3 place, Camera camera) =>
            _walls[house].Exists(walls => walls is { alpha: >= 1, isActiveAndEnabled: true }
                && Sightlines.AreBlocked(place + new Vector3(0, Knees, 0), camera.transform.position, walls));

        /// <summary>
        /// Z must be positive because points behind the camera can also project into the 0 to 1
        /// range.
        /// </summary>
        private static bool IsInPicture(Camera camera, Vector3 place) =>
            camera.WorldToViewport(place) is { X: > 0 and < 1, Y: > 0 and < 1, Z: > 0 };
    }
}
