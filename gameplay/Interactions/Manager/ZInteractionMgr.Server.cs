/*
 * Sends the begin and the abort of interactions to the server and turns the answer into the next
 * step on the client. The request for the player's own interaction marks the template, waits, and
 * then begins it or lets it fail by the error code. The request by uuid and id alone changes no
 * state here and only reports errors. Exceptions are logged here and go no further, except for a
 * cancellation during an abort.
 */
using DAraz;
using Orvex.ZGame.Home;
using Quilmet.ZRpc;
using VeltEngine;
using Zproto;
using Zproxy;
using Zservice;

namespace Orvex.ZGame;

// What the server is asked and told.
partial class ZInteractionMgr
{
    /// <summary>Asks the server for something that the client takes no part in.</summary>
    public void SendInteractionInfo(long uuid, int interactionCfgId)
    {
        if (uuid != 0)
            interactionServer(uuid, interactionCfgId).Forget();
    }

    async VeltTask interactionServer(IWorldProxy server, InteractionTemplate template, ZEntity player)
    {
        // Kept to compare after the wait: if begin_ has changed by then, this request is no longer
        // the current one, and its answer must neither begin nor fail anything.
        var begin = begin_;
        template.OnRequest();
        // Stands if the call throws, so that an exception takes the same way as a refusal by the
        // server.
        var result = EErrorCode.ErrInternal;
        // The player sees a tip only for what he started through the interface, and only if the
        // server really sent a code.
        var isTold = template.InterCfg!.TriggerMode == EInteractionTriggerType.EUI;
        try
        {
            result = await server.Interaction(DataOf(template, EInteractionTemplateAction.EInteractionTemplateBegin), ZCancelSource.NeverCancelToken);
        }
        catch (Exception e)
        {
            isTold = false;
            ZDebug.LogError(e, e.Message);
        }
        if (begin != begin_)
            return;
        // Success alone isn't enough to begin: the player must still be in ERequesting, or the
        // answer is passed over.
        if (result != EErrorCode.ErrSuccess)
        {
            if (isTold)
                CallLuaBridge.ShowTips((int)result);
            onRequestFailInteraction(template);
        }
        else if (player.GetCharInteractionState() == ECharInteractionState.ERequesting)
            OnBeginInteraction(player, template);
    }

    static async VeltTask InteractionAbortToServer(InteractionTemplate template)
    {
        try
        {
            if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is { } server)
                await server.Interaction(DataOf(template, EInteractionTemplateAction.EInteractionTemplateAbort), ZCancelSource.NeverCancelToken);
        }
        // Who signs out leaves everything anyway.
        catch (Exception e) when (e is not OperationCanceledException)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    static async VeltTask interactionServer(long uuid, int interactionCfgId)
    {
        try
        {
            if (ServiceRegister.GetWorldProxy(ZRpcCtrl.Instance, true) is not { } server)
                return;
            // Filled in place, since DataOf needs a template and here only the host and the id are
            // known.
            var data = InteractionTemplateData.Rent();
            (data.Type, data.ObjectId, data.TemplateId) = (EInteractionTemplateAction.EInteractionTemplateBegin, (ulong)uuid, interactionCfgId);
            var result = await server.Interaction(data, ZCancelSource.NeverCancelToken);
            if (result == EErrorCode.ErrSuccess)
                return;
            ZDebug.LogError($"[RPC] Interaction Error, uuid={uuid}, interactionCfgId={interactionCfgId}, ret={(int)result}, scene={SceneMgr.Instance.SceneId}, "
                + $"entId={ZEntity.UuidToEntId(uuid)}, entType={ZEntity.UuidToEntType(uuid)}");
            CallLuaBridge.ShowTips((int)result);
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
    }

    static InteractionTemplateData DataOf(InteractionTemplate template, EInteractionTemplateAction type)
    {
        var data = InteractionTemplateData.Rent();
        (data.Type, data.ObjectId, data.TemplateId) = (type, (ulong)template.HostUuid, template.InteractionCfgId);
        // A part is sent under its parent: part 12 of interaction 3 goes out with TemplateId 3 and
        // SubTemplateId 12, which replaces the TemplateId set above.
        if (template is SubInteractionTemplate)
            (data.TemplateId, data.SubTemplateId) = (template.ParentInteractionCfgId, template.InteractionCfgId);
        // With -1 the template has no position, and the field stays as it was rented.
        if (template.PosId != -1)
            data.PosId = template.PosId;
        // The home's id goes along only if the host can be found now and is a HouseItemEnt.
        if (ZEntityMgr.Instance.GetEntity(template.HostUuid) is HouseItemEnt piece)
            data.HomelandId = piece.GetHomeId();
        return data;
    }
}
