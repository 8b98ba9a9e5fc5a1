namespace Grimsquad.Services;

/// <summary>Invitations to friends.</summary>
public sealed partial class FennickServer
{
    public sealed class GetInvitationRet
    {
        /// <summary>0 if the publisher supports invitations.</summary>
        public int ret = 1;
        public string msg = "";
        public Invitation data = new();
    }

    public sealed class Invitation
    {
        /// <summary>The code that friends enter.</summary>
        public string code = "";

        /// <summary>The code that thanks the friend who invited this player; empty if there is none.</summary>
        public string thanks = "";
    }

    public void GetInvitation(Action<GetInvitationRet>? onGetResult, Action? onFailed) =>
        Post("Invite/getinvitation", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);
}
