using System.Security.Cryptography;
using System.Text;

namespace Grimsquad.Services;

/// <summary>
/// Codes by which two copies of the game understand each other without a server. A player gives his invitation to a friend. Once the
/// friend has settled in, his game has a code that thanks for it; that one counts for the player who invited him, and nobody else.
/// </summary>
internal static class InvitationCodes
{
    /// <summary>Without those that one mistakes for others.</summary>
    private const string Letters = "23456789ABCDEFGHJKLMNPQRSTUVWXYZ";

    private const int Own = 6, OwnCheck = 2, Friend = 4, FriendCheck = 5;

    public static string Invite(string playerId)
    {
        string own = Digest("player" + playerId, Own);
        return own + Digest("invitation" + own, OwnCheck);
    }

    public static bool IsInvitation(string code) => code.Length == Own + OwnCheck && code[Own..] == Digest("invitation" + code[..Own], OwnCheck);

    public static string Thank(string invitation, string friendId)
    {
        string friend = Digest("friend" + friendId, Friend);
        return friend + Digest(invitation + friend, FriendCheck);
    }

    public static bool IsThanksFor(string invitation, string code) => code.Length == Friend + FriendCheck && code[Friend..] == Digest(invitation + code[..Friend], FriendCheck);

    private static string Digest(string text, int length) => string.Create(length, SHA256.HashData(Encoding.UTF8.GetBytes(text)), static (letters, digest) =>
    {
        for (int i = 0; i < letters.Length; i++)
            letters[i] = Letters[digest[i] % Letters.Length];
    });
}
