/*
 * Registers the World calls about fighting, each handing its message to the caller's Player. Using
 * or stopping a skill is answered with the result code that Player gives. Reports of stages,
 * movement, hits and attributes go through Done and carry no result.
 */
using VexorServer.Calls;
using VexorServer.World;
using Zproto;
using Zservice;

namespace VexorServer.Fights;

/// <summary>What clients say of their fights.</summary>
static class FightCalls
{
    public static void Register(Services services)
    {
        // The skill's parameters travel as serialized bytes inside ExtraData and are parsed here.
        // A missing request or another use type fails the pattern and gives ErrInternal.
        On<Zproto.World.Types.UseSlot>("UseSlot", (player, call) => call.VRequest is { UseType: EUseSlotType.UseSlotTypeSkill } request
            ? Code(player.Use(UseSkillParam.Parser.ParseFrom(request.ExtraData), request.SlotId)) : Code(EErrorCode.ErrInternal));
        // An unset message field is null in Protobuf, hence the check; 0 is passed where UseSlot
        // gives its slot.
        On<Zproto.World.Types.UseSkill>("UseSkill", (player, call) => Code(call.Param == null ? EErrorCode.ErrInternal : player.Use(call.Param, 0)));
        On<Zproto.World.Types.StopSkill>("StopSkill", (player, call) => Code(player.Stop(call.SkillId)));
        On<Zproto.World.Types.ClientStageEnd>("ClientStageEnd", (player, call) => Done(() => player.EndStage(call.SkillUuid, call.NextStageIndex)));
        On<Zproto.World.Types.SyncSkillLocation>("SyncSkillLocation", (player, call) => Done(() => player.MoveInSkill(call.CurPos, call.DestPos)));
        // This and the next two differ only in message type and share ReportHits.
        On<Zproto.World.Types.SyncHitInfo>("SyncHitInfo", (player, call) => Done(() => player.ReportHits(call.HitInfos)));
        On<Zproto.World.Types.SyncBulletHitInfo>("SyncBulletHitInfo", (player, call) => Done(() => player.ReportHits(call.HitInfos)));
        On<Zproto.World.Types.SyncFakeBulletHitInfo>("SyncFakeBulletHitInfo", (player, call) => Done(() => player.ReportHits(call.HitInfos)));
        On<Zproto.World.Types.SyncUserBeHitInfo>("SyncUserBeHitInfo", (player, call) => Done(() => player.ReportBlows(call.BehitInfos)));
        On<Zproto.World.Types.AttrInBattleShowSync>("AttrInBattleShowSync", (player, call) => Done(() => player.Set(EAttrType.AttrInBattleShow, call.AttrInBattleShow)));

        void On<T>(string method, Func<Player, T, Google.Protobuf.IMessage?> handle) where T : Google.Protobuf.IMessage =>
            services.On<T>("World", method, (link, call) => handle(link.Player!, call));
    }

    static ResultCode Code(EErrorCode code) => new() { Code = code };

    /// <summary>
    /// Null becomes an empty body in Services.Wrap, sent only if the call has a CallId other than
    /// 0.
    /// </summary>
    static Google.Protobuf.IMessage? Done(Action what)
    {
        what();
        return null;
    }
}
