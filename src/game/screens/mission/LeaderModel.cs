/*
 * Dresses the selected character in a live picture at the canvas's bottom right, with seasonal
 * hat, active weapon and defeated posture.
 */
using Grimsquad.Combat;
using Grimsquad.Content;

namespace Grimsquad.Screens;

/// <summary>The squad leader's model in a defeated pose, beside the failure report.</summary>
internal static class LeaderModel
{
    private static readonly CameraShot View = new(200, 8, 2.3f, new Vector3(0, 0.95f, 0));

    private static GameData game => GameData.Instance;

    public static void Add(SceneObject canvas) =>
        canvas.AddRect("Leader", Place.BottomRight(40, 0, 760, 900), place => LivePicture.Add(place, 760, 900, View, static body =>
    {
        Cast.Soldier(body, game.Player.selectedCharacterId, isLeader: true);
        Seasons.PutHatOn(body, game.Player.selectedCharacterId);
        // The animator's weapon type and the model in his hands both come from this id, so the two
        // can't disagree.
        var carried = game.getActiveWeapon().id;
        body.Get<Animator>()!.SetFloat("WeaponType", (int)carried);
        Cast.Arm(body, carried);
        Postures.Take(body, Posture.Defeat);
    }));
}
