using Orvex.Utility;
using VeltEngine;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// Templates may ask for a cut where the rig would blend from one camera to the next.
partial class CameraFsmContext
{
    /// <summary>What stood where a cut stands for the length of one frame.</summary>
    (int Index, CamrigBlendDefinition Blend)? cacheBlend_;

    public void ProcessBlend(ECameraState toState)
    {
        RestoreBlend();
        if (!GetContextMemberUse(EContextMember.NeedCut) || !ZMathExtension.FloatEquals(GetContextMember(EContextMember.NeedCut), 1)
            || LastVirtualCamera is not { } from || machine_.GetStateInstance(toState)?.VirtualCamera is not { } to || machine_.Brain?.m_CustomBlends is not { } settings)
            return;
        var index = IndexOf(settings.m_CustomBlends, from.Name, to.Name);
        if (index < 0)
            return;
        ref var blend = ref settings.m_CustomBlends[index].m_Blend;
        cacheBlend_ = (index, blend);
        blend = new() { m_Style = RigBlendStyle.Cut };
        DataField.NeedCut.RemoveAll();
    }

    /// <summary>The entry for all cameras is none of theirs.</summary>
    static int IndexOf(CustomBlend[] blends, string from, string to) =>
        Array.FindIndex(blends, entry => entry.Fits(from, to) && (entry.m_From, entry.m_To) != (CustomBlend.AnyCamera, CustomBlend.AnyCamera));

    public void RestoreBlend()
    {
        if (cacheBlend_ is { } cached && machine_.Brain?.m_CustomBlends is { } settings && cached.Index < settings.m_CustomBlends.Length)
            settings.m_CustomBlends[cached.Index].m_Blend = cached.Blend;
        cacheBlend_ = null;
    }
}
