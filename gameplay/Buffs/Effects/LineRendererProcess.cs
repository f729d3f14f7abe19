/*
 * Sets the targets of the buff's line from the data, starting the show first if there is no such
 * line yet; Stop ends the show.
 */
using DAraz.Pool;
using Zproto;

namespace Orvex.ZGame;

/// <summary>Draws lines from the one who has the buff to others.</summary>
public sealed class LineRendererProcess : BuffEffectProcess
{
    public override void Recycle() => ZObjectPool<LineRendererProcess>.Shared.Recycle(this);

    protected override void Process(ReadOnlySpan<byte> data)
    {
        if (Buff is not { } buff || Host.Buff is not { } show || show.GetZShowComp<LineRendererShowComp>() is not { } lines)
            return;
        var links = Read<LinkingInfo>(data);
        // Later data for the same buff and effect changes the targets of the line without playing
        // it again.
        if (!lines.HasLine(buff.BuffBaseId, links.Effectid, buffUuid_))
            show.PlayBuff(buff.BuffBaseId, buffUuid_, links.Effectid, buff.FireUuid, buff.PartId);
        // Must follow PlayBuff, which starts the show that a new line belongs to.
        lines.SetLineTarget(buff.BuffBaseId, buffUuid_, links.IsDelete, links.TargetUuids, links.Effectid);
        links.Recycle();
    }

    protected override void Stop() => StopShow();
}
