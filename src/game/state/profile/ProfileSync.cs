namespace Grimsquad.State;

/// <summary>
/// Exchanges the profile with the publisher. At the start the publisher's copy replaces the local save, unless that has unsent progress.
/// Before a much poorer copy replaces it the player is asked.
/// </summary>
public sealed class ProfileSync(ProfileStore store, LocalSave local)
{
    /// <summary>The current screen that can report connection trouble: the loading screen or the menu bar.</summary>
    public static IConnectionNotices? notices { get; set; }

    public static bool isOnline => ModeSetting.inst is { isOnline: true };

    private bool wantsPublishersCopy => store.Player == null || LocalSave.isStandIn;

    /// <summary>Loads the profile at the start: the publisher's copy, else the local save, else a new profile.</summary>
    public void Load() => Exchange(
        onSuccess: () =>
        {
            Debug.LogInfo("SyncLoad Success");
            store.Save(isSync: true);
        },
        onFail: _ =>
        {
            Debug.LogInfo("SyncLoad Failed");
            store.LoadOwn(mayHaveBetter: false);
        },
        onError: () =>
        {
            if (store.Player != null)
                return; // the game already runs without the publisher
            if (notices != null)
                notices.ShowRetryPopup(Load, goOn: GoOnWithout);
            else
            {
                Debug.LogError("SyncLoad error!");
                GoOnWithout();
            }
        });

    /// <summary>Starts with the local save when the publisher doesn't answer. Later answers are ignored in this run.</summary>
    public void GoOnWithout() => store.LoadOwn(mayHaveBetter: true);

    /// <summary>
    /// Synchronises with the publisher. At the start its copy becomes the profile; later the current profile is uploaded. <paramref
    /// name="onFail"/> receives the publisher's reason for a refusal; <paramref name="onError"/> runs if the publisher can't be reached.
    /// </summary>
    public void Exchange(Action onSuccess, Action<string> onFail, Action onError)
    {
        var before = store.Player;
        if (!isOnline)
            onFail("");
        else if (FennickServer.inst == null)
        {
            Debug.LogError("SyncDataFromServer error！ FennickServer.inst == null");
            onError();
        }
        else if (!wantsPublishersCopy)
            Send(onSuccess, onFail, onError);
        else
            FennickServer.inst.DownloadSyncData(answer =>
            {
                if (store.Player == before)
                    TakeAnswer(answer, onSuccess, onFail);
                // else the player went on without waiting
            }, onError);
    }

    /// <summary>Uploads the profile. After a failure the player can try again.</summary>
    public void Upload() => Upload(() => { }, reason =>
    {
        if (notices == null)
            Debug.LogError($"SyncSave error! {reason}".TrimEnd());
        else if (reason == "")
            notices.ShowRetryPopup(Upload);
        else
            notices.ShowNotifyPopup(reason);
    });

    /// <param name="onFail">Receives the publisher's reason, or an empty text if the publisher can't be reached.</param>
    public void Upload(Action onSuccess, Action<string> onFail)
    {
        if (!isOnline || LocalSave.isStandIn)
            onSuccess();
        else
            Send(onSuccess, onFail, () => onFail(""));
    }

    private void TakeAnswer(FennickServer.SyncDataRet answer, Action onSuccess, Action<string> onFail)
    {
        var publishers = answer.data;
        if (answer.ret != 0 || publishers.saveDataVersion == 0)
        {
            LocalSave.isStandIn = false;
            onFail(answer.msg);
            return;
        }
        local.KeepLater(publishers, answer);
        publishers.migrateSaveData();
        if (local.FindNotUploaded() is { } unsent && !publishers.IsLaterStateOf(unsent))
        {
            store.Take(unsent);
            onSuccess();
        }
        else if (local.Read(out _) is { } own && own.IsMuchRicherThan(publishers))
            AskWhichCounts(own, publishers, onSuccess);
        else
        {
            store.Replace(publishers);
            onSuccess();
        }
    }

    /// <summary>Asks the player which profile to keep. Without a screen to ask, the richer one stays.</summary>
    private void AskWhichCounts(PlayerData own, PlayerData publishers, Action onSuccess)
    {
        if (notices == null)
            Keep();
        else
            notices.AskWhichCounts(own, publishers, Keep, () =>
            {
                store.Replace(publishers);
                onSuccess();
            });

        void Keep()
        {
            LocalSave.isStandIn = false; // the player has decided: it is uploaded, and the question doesn't come again
            store.Take(own);
            onSuccess();
        }
    }

    private void Send(Action onSuccess, Action<string> onFail, Action onError)
    {
        store.EditForNextSave().playerid = Helvix.Utils.GetUniqueDeviceId();
        int save = local.count;
        FennickServer.inst!.UploadSyncData(store.Player, answer =>
        {
            if (answer.ret != 0)
            {
                onFail(answer.msg);
                return;
            }
            local.MarkUploaded(save);
            onSuccess();
        }, onError);
    }
}

/// <summary>A screen that can report connection trouble.</summary>
public interface IConnectionNotices
{
    /// <summary>Lets the player choose between the local profile and a much poorer one from the publisher.</summary>
    void AskWhichCounts(PlayerData own, PlayerData publishers, Action keep, Action replace);

    /// <summary>Offers to try again, and to go on without the publisher where that is possible.</summary>
    void ShowRetryPopup(Action retry, Action? goOn = null);

    void ShowNotifyPopup(string message);
}
