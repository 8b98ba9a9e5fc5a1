using System.Security.Cryptography;
using System.Text;

namespace Grimsquad.Services;

/// <summary>
/// Codes for invitations without a server. The player gives a code to a friend. When the friend has reached a rank, the friend's game
/// creates a thank-you code, which is valid only for the player who sent the invitation.
/// </summary>
internal static class InvitationCodes
{
    /// <summary>Letters and digits that aren't easily confused.</summary>
    private const string Letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";

    private const int Own = 6, OwnCheck = 2, Friend = 4, FriendCheck = 5;

    public static string Invite(string playerId)
    {
        string own = Digest("player" + playerId, Own);
        return own + Digest("invitation" + own, OwnCheck);
    }

    public static bool IsInvitation(string code) =>
        code.Length == Own + OwnCheck && code[Own..] == Digest("invitation" + code[..Own], OwnCheck);

    public static string Thank(string invitation, string friendId)
    {
        string friend = Digest("friend" + friendId, Friend);
        return friend + Digest(invitation + friend, FriendCheck);
    }

    public static bool IsThanksFor(string invitation, string code) =>
        code.Length == Friend + FriendCheck && code[Friend..] == Digest(invitation + code[..Friend], FriendCheck);

    private static string Digest(string text, int length) =>
        string.Create(length, SHA256.HashData(Encoding.UTF8.GetBytes(text)), static (letters, digest) =>
    {
        for (int i = 0; i < letters.Length; i++)
            letters[i] = Letters[digest[i] % Letters.Length];
    });
}
