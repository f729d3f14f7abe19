/*
 * Checks the camera from time to time for faults that raise no exception, such as positions that
 * are no longer finite, a missing live camera or a leftover tilt. healthCheck sets the pace and
 * leads through three steps: heathError collects the faults as flags, heathLog writes them down
 * with the surroundings, and heathFix repairs those it knows a remedy for. The log comes before
 * the repair, so that it shows the broken values.
 */
using System.Text;
using DAraz;
using Orvex.Util;
using Orvex.Utility;
using VeltEngine;
using Zproto;
using static Orvex.ZGame.EContextMember;

namespace Orvex.ZGame;

// Finds what no error tells of: a picture that is gone, or that a template or a script left crooked.
partial class CameraStateMachine
{
    const double HealthCheckPeriod = 5;

    static readonly int CameraDutch = Shader.PropertyId("_CameraDutch");

    /// <summary>Told when a point of the rig is lost.</summary>
    static readonly EContextMember[][] pointMembers =
    [
        [PlayerLookAtX, PlayerLookAtY, PlayerLookAtZ], [FollowPosX, FollowPosY, FollowPosZ], [LookAtPosX, LookAtPosY, LookAtPosZ], [CameraPosX, CameraPosY, CameraPosZ],
        [CameraRotX, CameraRotY, CameraRotZ], [Uid, EntType, BindForExpression], [BindLookAtUse, BindFollowUse], [BindLookAtX, BindLookAtY, BindLookAtZ],
        [BindFollowX, BindFollowY, BindFollowZ],
    ];

    double healthCheckTime_;

    void healthCheck()
    {
        if (ZTimeUtils.RealFrameTime - healthCheckTime_ < HealthCheckPeriod)
            return;
        // Noted before the checks, so a stage that is just switching also waits a full period for
        // its next turn.
        healthCheckTime_ = ZTimeUtils.RealFrameTime;
        // The var pattern matches whatever comes, so the comparison with 0 decides; it also leaves
        // the code assigned for the lines below.
        if (StageMgr.Instance.IsSwitching || heathError() is var code && code == 0)
            return;
        heathLog(code);
        heathFix(code);
    }

    /// <summary>
    /// Changes nothing itself. Faults add up in one value, except that a missing brain is returned
    /// alone, because most other checks read from it.
    /// </summary>
    internal EHealthCode heathError()
    {
        if (Brain is not { } brain)
            return EHealthCode.ENoBrain;
        var (shown, code) = (brain.CurrentCameraState, (EHealthCode)0);
        // A missing live camera counts only if the current state has a camera to show and more
        // than the UI is on screen.
        Check(EHealthCode.ENoLiveVc, !CameraManager.Instance.ShowUIOnly && brain.ActiveVirtualCamera is null && CurrentCamrig is not null);
        Check(EHealthCode.EFinalPosErr, IsLost(shown.FinalPosition));
        Check(EHealthCode.EFinalRotErr, IsLost(shown.FinalOrientation.EulerAngles));
        Check(EHealthCode.ENearClipErr, !float.IsFinite(shown.Lens.NearClipPlane));
        Check(EHealthCode.EFarClipErr, !float.IsFinite(shown.Lens.FarClipPlane));
        // A tilt is allowed while CameraFrameCtrl reports its camera state; otherwise it must be
        // zero.
        Check(EHealthCode.EDutchErr, !CameraFrameCtrl.IsCameraState && !ZMathExtension.FloatEquals(GetCmFreeLook(ECmFreeLookType.Dutch), 0));
        Check(EHealthCode.EOffsetErr, Current.HasOffsetError());
        // A rig without a look-at point passes: the pattern fails on null and the check gets
        // false. The same holds for the follow point below.
        Check(EHealthCode.ELookPosErr, CurrentCamrig?.LookAt is { } lookAt && IsLost(lookAt.Position));
        Check(EHealthCode.EFollowPosErr, CurrentCamrig?.Follow is { } follow && IsLost(follow.Position));
        return code;

        void Check(EHealthCode what, bool isWrong) => code |= isWrong ? what : 0;
    }

    /// <summary>
    /// One axis that is NaN or infinite is enough.
    /// </summary>
    static bool IsLost(Vector3 v) => !float.IsFinite(v.X) || !float.IsFinite(v.Y) || !float.IsFinite(v.Z);

    /// <summary>
    /// Each flag is treated on its own, so several repairs can run in one call. Clip planes and
    /// lost look-at or follow points have no remedy here and are only logged.
    /// </summary>
    internal void heathFix(EHealthCode code)
    {
        if (Brain is null)
            return;
        if (code.HasFlag(EHealthCode.ENoLiveVc))
            forceCheckCurrentVc();
        if (code.HasFlag(EHealthCode.EDutchErr))
            SetCmFreeLook(ECmFreeLookType.Dutch, 0);
        if (code.HasFlag(EHealthCode.EOffsetErr))
            Current.FixOffsetError();
        // What is lost would stay so: the rig moves on from where it was.
        if ((code & (EHealthCode.EFinalPosErr | EHealthCode.EFinalRotErr)) != 0)
            CurrentCamrig?.Restart();
    }

    /// <summary>
    /// Goes through all states, not just the current one, so that the others are hidden in the same
    /// pass. Entries may be null.
    /// </summary>
    void forceCheckCurrentVc()
    {
        foreach (var state in stateArr_)
            state?.Show(state == Current);
    }

    /// <summary>
    /// Any object may be missing when something is wrong, so each part is written only if its
    /// source exists.
    /// </summary>
    void heathLog(EHealthCode code)
    {
        var text = new StringBuilder();
        text.AppendLine($"相机健康检查异常 v1.1 errCode:{(int)code}");
        text.AppendLine($"scene sceneId:{SceneMgr.Instance.SceneId} stage:{StageMgr.Instance.CurrentStage?.Stage}");
        if (ZEntityMgr.Instance.PlayerEnt is { } player)
            text.AppendLine($"player state:{(EActorState)player.GetAttrState()} localState:{(EActorState)player.GetLocalAttrState()} tranPos:{player.GetTransPosition()}");
        if (CameraManager.Instance.MainCamera is { } camera)
            text.AppendLine($"camera clip:{camera.Near}~{camera.Far} culling:{camera.CullingMask} pos:{camera.Transform.Position} rot:{camera.Transform.Rotation.EulerAngles}");
        if (CurrentCamrig is { } current)
        {
            text.Append($"currentVirtual name:[{current.Name}]");
            if (current.LookAt is { } lookAt)
                text.Append($" lookAtPos:{lookAt.Position}");
            if (current.Follow is { } follow)
                text.Append($" followPos:{follow.Position}");
            text.AppendLine();
        }
        // Lists the cameras of all states, since the reason why none is live may lie in their
        // priority or in being switched off.
        if (code.HasFlag(EHealthCode.ENoLiveVc))
            foreach (var state in stateArr_)
                if (state?.VirtualCamera is { } each)
                    text.AppendLine($"name:[{each.Name}] priority:{each.m_Priority} enabled:{each.Enabled} activeSelf:[{each.Scenode.ActiveSelf}] activeInHierarchy:{each.Scenode.ActiveInHierarchy}");
        if (Brain is { } brain)
        {
            var (live, shown) = (brain.ActiveVirtualCamera, brain.CurrentCameraState);
            text.Append($"brain name:[{brain.Name}] hasLive:{live is not null} liveName:[{live?.Name}]");
            text.AppendLine($" rawPos:{shown.RawPosition} correctPos:{shown.PositionCorrection} finalPos:{shown.FinalPosition} finalRot:{shown.FinalOrientation.EulerAngles} lookAt:{shown.ReferenceLookAt}");
        }
        text.AppendLine($"state:{CurrentState}");
        // Shows which template set the lost point: each row gives use, value and id of its
        // members.
        if ((code & (EHealthCode.ELookPosErr | EHealthCode.EFollowPosErr)) != 0)
            foreach (var members in pointMembers)
                text.AppendLine(addHealthLog(members));
        ZDebug.LogError(text.ToString());
    }

    /// <summary>
    /// The first member names the row, and the three lists keep the order of the members: the row
    /// of CameraRotX holds X, Y and Z in each bracket.
    /// </summary>
    string addHealthLog(EContextMember[] members)
    {
        return $"{members[0]} use:({Each(m => Context!.GetContextMemberUse(m))}) val:({Each(m => Context!.GetContextMember(m))}) id:({Each(m => Context!.GetContextMemberId(m))})";

        string Each<T>(Func<EContextMember, T> read) => string.Join(',', members.Select(read));
    }
}
