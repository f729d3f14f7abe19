/*
 * Tells scripts what flows want shown, as named events. Simple requests go straight to the client
 * or through CallLuaBridge; talks, options and pictures go through Send, which has a table built
 * for them. Opening a talk also records that one is open and which flow owns it, and
 * CloseCommonTalkDialogUI clears both. CloseLineOf relies on that owner, so a new way to open a
 * talk has to call Open as well.
 */
using Orvex;
using Orvex.Utility;
using Orvex.ZGame;
using VeltEngine.Lua;

namespace Weftwright.Logic;

/// <summary>How flows show talks, answers and pictures: all these screens are scripts. What the player does there comes back by <see cref="EPFlowFromLuaBridge"/>.</summary>
public static partial class EPFlowCallLuaBridge
{
    /// <summary>
    /// Follows the calls made here, not the screen: it turns true even when no client is there to
    /// show the talk.
    /// </summary>
    public static bool IsDialogOpen { get; private set; }

    /// <summary>The flow whose talk is open, which closes it when it ends. Other flows come and go meanwhile.</summary>
    internal static EPFlow? TalkOwner { get; private set; }

    /// <summary>
    /// A client that exists but converts to false is given as null too, so callers need no more
    /// than a null check. Without a client their events are dropped silently.
    /// </summary>
    static LuaClient? Client => LuaClient.Instance is { } client && client ? client : null;

    public static void SetNodeIsAllowSkip(bool isAllow) => Client?.SendEventToLua("SET_NODE_IS_ALLOW_SKIP", isAllow);

    public static void CustSceneHideUI(bool isHide) => Client?.SendEventToLua("CUTSCENE_HIDE_UI", isHide);

    /// <param name="owner">closes the talk when it ends</param>
    public static void OpenCommonTalkDialogUI(DialogueContentRes res, bool ignoreVoice, EPFlow? owner)
    {
        // Takes over from any earlier owner, whose CloseLineOf then leaves this talk alone.
        Open(owner);
        Send("OPEN_COMMON_TALK_DIALOG_UI", (res, ignoreVoice), static line => DialogTable(line.res, line.ignoreVoice));
    }

    /// <inheritdoc cref="OpenCommonTalkDialogUI"/>
    public static void OpenCommonTalk(CommonDialogueContentRes data, bool isLast, EPFlow? owner)
    {
        Open(owner);
        Send("OPEN_COMMON_TALK", (data, isLast), static line => CommonTalkTable(line.data, line.isLast));
    }

    /// <inheritdoc cref="OpenCommonTalkDialogUI"/>
    public static void OpenModelTalk(ModelDialogueContentRes data, EPFlow? owner)
    {
        Open(owner);
        Send("OPEN_MODEL_TALK", data, ModelTalkTable);
    }

    public static void CloseCommonTalkDialogUI()
    {
        Client?.SendEventToLua("CLOSE_COMMON_TALK_DIALOG_UI");
        IsDialogOpen = false;
        TalkOwner = null;
    }

    /// <summary>Leaves a line alone that another flow has opened since.</summary>
    internal static void CloseLineOf(EPFlow? flow)
    {
        // A null flow matches a talk that was opened without an owner.
        if (TalkOwner == flow)
            CloseCommonTalkDialogUI();
    }

    /// <summary>
    /// Closes all three kinds of talk without asking who owns them, and takes back the leave to
    /// skip. Only the model talk hears of force.
    /// </summary>
    public static void EndAllTalk(bool force)
    {
        Client?.SendEventToLua("CLOSE_COMMON_TALK");
        Client?.SendEventToLua("CLOSE_MODEL_TALK", force);
        CloseCommonTalkDialogUI();
        SetNodeIsAllowSkip(false);
    }

    public static void OpenInfoView(int configId) => CallLuaBridge.ShowTips(configId);

    public static void OpenStoryMessageView(int configId) => Client?.SendEventToLua("OPEN_STORY_MESSAGE_VIEW", configId);

    public static void OpenFunction(int functionId) => Client?.SendEventToLua("OPEN_FUNCTION_BY_FLOWATION", functionId);

    public static void EPFlowBroadcastEvent(string? eventName) => Client?.SendEventToLua("EPFLOW_BROADCAST_EVENT", eventName);

    /// <summary>
    /// The position travels as one Vector2 here, but as two separate numbers for the other kinds,
    /// so the script handlers take different arguments.
    /// </summary>
    public static void OpenQteClickOnce(int qteId, float percentX, float percentY, float duration, int type, string? icon) =>
        Client?.SendEventToLua("OPEN_CUTSCENE_QTE_CLICK_ONCE", qteId, new Vector2(percentX, percentY), duration, type, icon);

    public static void OpenQteClickMulti(int qteId, float percentX, float percentY, int clickNum) =>
        Client?.SendEventToLua("OPEN_CUTSCENE_QTE_CLICK_MULTI", qteId, percentX, percentY, clickNum);

    public static void OpenQteLongPress(int qteId, float percentX, float percentY, float pressTime) =>
        Client?.SendEventToLua("OPEN_CUTSCENE_QTE_LONG_PRESS", qteId, percentX, percentY, pressTime);

    public static void OpenQteSlide(int qteId, float percentX, float percentY) => Client?.SendEventToLua("OPEN_CUTSCENE_QTE_SLIDE", qteId, percentX, percentY);

    public static void QteFail(int qteId) => CallLuaBridge.DispatchEvent("CutsceneQteFail", qteId);

    /// <summary>Whether the reward of the freight waits for the player.</summary>
    public static bool UnionResloveAward()
    {
        // Without a player, or before its data is there, nothing waits.
        if (ZEntityMgr.Instance.PlayerEntity?.PureComponents.Get<CharDataComponent>().Data?.FreightData is not { } freight)
            return false;
        // The && parts belong together, so CanReceive is enough by itself. Otherwise the freight
        // must have set off and its time must be set and reached. Server time is divided by 1000
        // first: 5000000 reaches a CanRewardTime of 5000.
        return freight.CanRewardTime > 0 && ZServerTime.Instance.GetServerTime() / 1000 >= freight.CanRewardTime && freight.SetOff || freight.CanReceive;
    }

    static void Open(EPFlow? owner)
    {
        IsDialogOpen = true;
        TalkOwner = owner;
    }

    /// <summary>
    /// Asks for the client before write runs, since building a table needs the Lua state. The table
    /// is disposed as soon as the event is sent, even if sending throws. Passing data along lets
    /// write be a static lambda that captures nothing.
    /// </summary>
    static void Send<T>(string name, T data, Func<T, LuaTable> write)
    {
        if (Client is not { } client)
            return;
        using var table = write(data);
        client.SendEventToLua(name, table);
    }
}
