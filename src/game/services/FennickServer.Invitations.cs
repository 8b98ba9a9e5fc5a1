namespace Grimsquad.Services;

/// <summary>Friends that the player brings along.</summary>
public sealed partial class FennickServer
{
    public sealed class GetInvitationRet
    {
        /// <summary>Of a publisher that knows of no invitations.</summary>
        public int ret = 1;
        public string msg = "";
        public Invitation data = new();
    }

    public sealed class Invitation
    {
        /// <summary>What friends enter as a gift code.</summary>
        public string code = "";

        /// <summary>What the player gives to whoever invited him; empty if nobody did.</summary>
        public string thanks = "";
    }

    public void GetInvitation(Action<GetInvitationRet>? onGetResult, Action? onFailed) =>
        Post("Invite/getinvitation", Json.Write(new GetActivityReq { userid = id }), 10, onGetResult, onFailed);
}
