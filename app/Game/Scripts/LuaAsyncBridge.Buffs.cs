/*
 * Lets scripts add client buffs to an entity or the player and remove them again. The work is done
 * by ZEntityHelper, with the actor passed for both of its entity arguments.
 */
using DAraz;
using Orvex.ZGame;

namespace Orvex;

partial class LuaAsyncBridge
{
    /// <summary>
    /// The result is dropped, so a script learns of a refusal only from the log.
    /// </summary>
    public static void AddZEntityClientBuff(ZEntity? entity, int buffId, int userIntParam = -1) =>
        AddEndingBuff(entity, buffId, userIntParam, nameof(AddZEntityClientBuff));

    public static void DeleteZEntityClientBuff(ZEntity? entity, int buffId)
    {
        if (entity != null)
            ZEntityHelper.DeleteClientBuff(entity, buffId);
    }

    /// <summary>
    /// Goes past AddEndingBuff, so a buff without an end is neither logged nor turned away here.
    /// </summary>
    public static void PlayerAddClientBuffLua(int buffId) => ZEntityHelper.AddClientBuffToTarget(Player, Player, buffId);

    public static void PlayerRemoveClientBuffLua(int buffId) => DeleteZEntityClientBuff(Player, buffId);

    /// <summary>Null, and a line in the log, for a buff that was refused or never ends. The latter stays on the actor.</summary>
    static ClientBuffInfo? AddEndingBuff(ZEntity? actor, int buffId, int userIntParam, string caller)
    {
        var buff = ZEntityHelper.AddClientBuffToTarget(actor, actor, buffId, userIntParam);
        // Fails for null and for a life of 0 or less; the log line below tells the two apart.
        if (buff is { BuffMaxLife: > 0 })
            return buff;
        ZDebug.LogError(buff == null ? "[{0}]添加Buff失败，请检测是否有该buff配置:clientBuffId={1}" : "[{0}]不允许配置循环buff给切场景使用:clientBuffId={1}", caller, buffId);
        return null;
    }
}
