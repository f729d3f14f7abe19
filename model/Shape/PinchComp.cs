/*
 * Loads the pinch config of a body, shapes the bones by it and lets a cutscene put another config
 * in its place. OnLoading fetches the config that Row names; OnLoaded reads the sliders, computes
 * the scales and writes them to the body. ApplyPinchConfig loads a second config, which wins over
 * the first in ValueOf, clears the scales and runs OnLoaded again. The component holds both assets
 * until OnUnload releases them, and the scale containers from OnCreate to OnDestroy.
 */
using DAraz;
using Halvor;
using Orvex.Utility;
using VeltEngine;
using ZResource;
using static Orvex.ZGame.EAttrModelType;

namespace Orvex.ZGame;

/// <summary>The build of a body: tall or small, broad or slim.</summary>
public sealed partial class PinchComp : ZModelComp, IInCutsceneChanged
{
    const string Root = "Root_J";

    /// <summary>
    /// Kept apart, so that loading for a cutscene and loading the body's own config don't take each
    /// other's turn.
    /// </summary>
    readonly LoadTurns turns = new(), cutsceneTurns = new();
    readonly Dictionary<uint, string> pinchName2Hash_ = [];
    PinchGaleData pinchGaleData_;
    ModifyDataGroupPinchValue? pinchValueConfig_, cutsPinchValueConfig_;

    public override EModelLod CullLod => EModelLod.ECulling;
    public override EModelLodCheckType LodType => EModelLodCheckType.ENone;

    /// <summary>How tall the body is, compared to the usual one.</summary>
    public float PinchHeight => GetLocalScale(Root).Y;

    /// <summary>The same against the body that things and vehicles are made for.</summary>
    public float HeightFactor => PinchHeight / ZModelHelper.GetStandardRootJScale(Model.ModelGender);

    (string PinchConfig, int Sex, EModeBuild Build) Row
    {
        get
        {
            // An unknown model gets an empty config, for which OnLoading loads nothing.
            if (!ZModelTableMgr.Instance.TryGetModelTmpletId(Model.GetAttr<int>(EModelID), out var id))
                return ("", 0, EModeBuild.ENone);
            return Model.ModelType switch
            {
                EModelType.EHuman when ModelHumanTableBase.Rows.TryGetValue(id, out var human) => (human.PinchConfig, human.Sex, (EModeBuild)human.Model),
                EModelType.EWpNpc when ModelWpNpcTableBase.Rows.TryGetValue(id, out var armed) => (armed.PinchConfig, armed.Sex, EModeBuild.ENone),
                _ => ("", (int)EModelGender.EF, EModeBuild.ENone),
            };
        }
    }

    /// <summary>After a slider was moved.</summary>
    /// <param name="isOtherHeight">what swings begins anew</param>
    public void Refresh(bool isOtherHeight)
    {
        // This changes just the stored scales, and ApplyScale brings them to the bones, so it has
        // to come first.
        UpdateAttrChange(isOtherHeight);
        ApplyScale();
    }

    /// <summary>Cutscenes give bodies a shape that fits them.</summary>
    /// <param name="reset">the sliders count again</param>
    public async VeltTask ApplyPinchConfig(string address, bool reset)
    {
        if (address == "" && !reset)
            return;
        var turn = cutsceneTurns.Begin();
        try
        {
            var loaded = address == "" ? null : await ZResLoader.Instance.LoadAssetAsync<ModifyDataGroupPinchValue>(address, turn.NewToken());
            // The old config goes only once the load is over, so a load that fails or is cancelled
            // leaves it in force. An empty address with reset leaves null here, and ValueOf falls
            // back to the body's own config.
            ZResLoader.Instance.ReleaseAsset(ref cutsPinchValueConfig_);
            (cutsPinchValueConfig_, isCutReadPinching_) = (loaded, !reset);
            // Nothing to reshape yet: the fields set above are there when OnLoaded runs.
            if (!IsLoadFinished)
                return;
            // OnLoaded builds new slider entries that add their full values, so the scales must be
            // back at 1 first.
            ResetScales();
            OnLoaded();
            Model.RenderComp?.SetRaiseHeight(reset ? Model.GetAttr<float>(EModelMatRaiseHeight) : 0, (uint)EModelRenderMask.All);
        }
        catch (ZCancelException)
        {
        }
        catch (Exception e)
        {
            ZDebug.LogError(e, e.Message);
        }
        finally
        {
            cutsceneTurns.End(turn);
        }
    }

    public VeltTask ResetPinch() => ApplyPinchConfig(Row.PinchConfig, true);

    public void InCutsceneChanged(bool inCutscene)
    {
        // Models without this attribute keep their state in a cutscene.
        if (Model.GetAttr<bool>(EResetPinchComp))
            Enabled = !inCutscene;
    }

    protected override void OnCreate()
    {
        pinchGaleData_ = PinchGaleData.MakeDefault();
        WatchSkillCamera();
    }

    protected override async VeltTask OnLoading()
    {
        if (Row.PinchConfig is not { Length: > 0 } address)
            return;
        var turn = turns.Begin();
        try
        {
            var loaded = await ZResLoader.Instance.LoadAssetAsync<ModifyDataGroupPinchValue>(address, turn.NewToken());
            ZResLoader.Instance.ReleaseAsset(ref pinchValueConfig_);
            pinchValueConfig_ = loaded;
        }
        finally
        {
            turns.End(turn);
        }
    }

    protected override void OnLoaded()
    {
        // The order matters: UpdateAttrChange needs the sliders, and ScaleWhatIsHeld needs the
        // height that UpdateAttrChange has just stored.
        ReadSliders();
        MoveOrigin();
        UpdateAttrChange(false);
        ScaleWhatIsHeld();
        ApplyScale();
    }

    protected override void OnUnload()
    {
        turns.End();
        cutsceneTurns.End();
        // The body goes back to its pool as its template made it.
        ResetScales();
        ZResLoader.Instance.ReleaseAsset(ref pinchValueConfig_);
        ZResLoader.Instance.ReleaseAsset(ref cutsPinchValueConfig_);
        // If this stayed true, the next load would compute a single slider.
        isCutReadPinching_ = false;
        pose.Clear();
        pinchGaleData_.Clear();
    }

    protected override void OnDestroy()
    {
        // Also takes the handler off the world event, which would otherwise still hold this
        // component.
        pinchGaleData_.Dispose();
        ForgetSkillCamera();
    }
}
