using DAraz;
using DAraz.Interface;
using DAraz.Pool.Collections;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zservice;

namespace Orvex.ZGame;

/// <summary>What the player does with others: whom he has asked, and who has asked him. Both come near before it begins.</summary>
public sealed class ZMultActionMgr : ZSingleton<ZMultActionMgr>, ILifecycle, IUpdate
{
    const int Usual = 8;

    /// <summary>Metres: so near it begins; so far away nobody waits any more.</summary>
    const float Near = 1.2f, Far = 10;

    /// <summary>Answers to scripts.</summary>
    const int Free = 0, Busy = 1, TooFar = 2;

    /// <summary>Characters, with what they do together.</summary>
    ZDictionary<int, int> inviteEntityDict_ = null!, beinviteEntityDict_ = null!;

    /// <summary>Those whom the player has asked are on the way.</summary>
    bool isCheckActionBefore;

    static PlayerEnt? Player => ZEntityMgr.Instance.PlayerEnt;

    public void Init()
    {
        isCheckActionBefore = false;
        (inviteEntityDict_, beinviteEntityDict_) = (ZDictionary<int, int>.Rent(Usual), ZDictionary<int, int>.Rent(Usual));
    }

    public void UnInit()
    {
        ZDictionary<int, int>.Return(ref inviteEntityDict_!);
        ZDictionary<int, int>.Return(ref beinviteEntityDict_!);
    }

    public void Update(float deltaTime)
    {
        if (isCheckActionBefore && CheckInviteEndMove())
        {
            isCheckActionBefore = false;
            foreach (var (charId, actionId) in inviteEntityDict_)
                PlayAction(charId, actionId);
        }
        if (beinviteEntityDict_.Count > 0)
            checkBeinvitedVaild();
    }

    /// <summary>The one with whom somebody does something; people whom this client has made, too.</summary>
    public static ZEntity? FindPartner(EEntityType type, long id) =>
        type == EEntityType.EntChar ? ZEntityMgr.Instance.GetEntity(type, id) : ZEntityMgr.Instance.GetLevelEntity((int)type, (int)id, true);

    public void SetInvite(int charId, int actionId)
    {
        inviteEntityDict_.TryAdd(charId, actionId);
        isCheckActionBefore = true;
    }

    public void RemoveAllInvite()
    {
        inviteEntityDict_.Clear();
        isCheckActionBefore = false;
    }

    public bool CheckInviteEndMove()
    {
        if (Player is not { } player)
            return false;
        foreach (var (charId, _) in inviteEntityDict_)
            if (Find(charId) is not { } invited || Distance(player, invited) >= Near)
                return false;
        return true;
    }

    public void PlayAction(int charId, int actionId) => playAction(charId, actionId).Forget();

    /// <summary>Lets all go who were held.</summary>
    public void EndAction()
    {
        foreach (var (charId, _) in inviteEntityDict_)
            Hold(charId, false);
        RemoveAllInvite();
    }

    public int GetCheckCode(int charId)
    {
        if (Player is not { } player || Find(charId) is not { } other || player.GetAttrState() != 0 || other.GetAttrState() != 0)
            return Busy;
        return Distance(player, other) > Far ? TooFar : Free;
    }

    public void SetBeInviteId(int charId, int actionId) => beinviteEntityDict_.TryAdd(charId, actionId);

    public void RemoveBeInviteId(int charId) => beinviteEntityDict_.Remove(charId);

    public void ClearBeInviteId() => beinviteEntityDict_.Clear();

    public void HandInHandWithClientNpc(bool enabled, int npcId, int actionId)
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } world)
            return;
        if (enabled)
            world.InteractionWithNotPlayer(npcId, (int)EEntityType.EntNpc, actionId);
        else
            world.CancelAction(ZCancelSource.NeverCancelToken).Forget();
    }

    async VeltTask playAction(int charId, int actionId)
    {
        if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } world)
            return;
        EErrorCode result;
        try
        {
            result = await world.StartPlayAction(charId, actionId, false, ZCancelSource.NeverCancelToken);
        }
        finally
        {
            // Without an answer, too: else the hand would stay held out.
            PlayerInputController.Instance.PlayMultAction(false);
        }
        if (result == EErrorCode.ErrSuccess)
            Hold(charId, true);
    }

    /// <summary>The server moves nobody whose hand the player holds.</summary>
    static void Hold(int charId, bool isHeld)
    {
        if (Find(charId) is not { } partner || !partner.PureComponents.Has<AttrMoveComponent>())
            return;
        using var writer = partner.PureComponents.Write<AttrMoveComponent>();
        writer.Value.Disabled = isHeld;
    }

    /// <summary>One in a frame: who has asked and gone away means it no more.</summary>
    void checkBeinvitedVaild()
    {
        // On the way to another place the player is not yet where he was asked.
        if (Player is not { } player || StageMgr.Instance.IsSwitching)
            return;
        foreach (var (charId, actionId) in beinviteEntityDict_)
        {
            if (Find(charId) is not { } inviter)
                return;
            if (inviter.GetAttr<int>(EAttrLocalType.EMultiActionState) != 0 || Distance(player, inviter) <= Far)
                continue;
            CallLuaBridge.SendEvent("ON_MULTACTION_INFO", charId, actionId);
            beinviteEntityDict_.Remove(charId);
            return;
        }
    }

    static ZEntity? Find(int charId) => ZEntityMgr.Instance.GetEntity(EEntityType.EntChar, charId);

    static float Distance(ZEntity from, ZEntity to) => (from.GetLocalAttrVirtualPos() - to.GetLocalAttrVirtualPos()).Length;
}
