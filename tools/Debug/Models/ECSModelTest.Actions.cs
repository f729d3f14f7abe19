/*
 * Offers the experiments as public methods and as a column of buttons. They act on the current
 * body, uid_, or on the head, headUid_, and leave bodies set aside alone. Those that load
 * something start a task and return at once, so the result appears later. The toggles keep their
 * position in the public flags, which a scene can preset.
 */
using Halvor.Rendering;
using Orvex.ZGame;
using VeltEngine;
using VeltEngine.UI.Immediate;
using Switch = Orvex.ZGame.ECSModelSwitchData.ESwitch;

namespace ECSModel;

// What can be tried. Without a body most of it does nothing.
partial class ECSModelTest
{
    /// <summary>
    /// Made on the first OnGui and used again after that.
    /// </summary>
    CreatureLookdevLightSetting? dayLight;

    public void TestCreateModel() => CreateModel().Forget();

    public void ShowCount() => EngineConsole.LogError(Count.ToString());

    public void TestAttach()
    {
        // CreateHeadModel relies on this check, since it uses headSkin without testing it.
        if (headSkin && headSkin!.SharedMesh)
            Attach().Forget();
    }

    /// <summary>
    /// Destroys the head rather than just loosening it. Destroy also clears the id, so a second
    /// press does nothing.
    /// </summary>
    public void TestDetach() => Destroy(ref headUid_);

    public void TestPlayState()
    {
        if (uid_ == 0)
            return;
        // The flag is read before it flips: false plays runState, and the next press plays
        // idleState.
        Play(uid_, isStateChanged ? idleState : runState);
        isStateChanged = !isStateChanged;
    }

    public void TestAddState()
    {
        if (uid_ != 0)
            AddState().Forget();
    }

    public void TestRemoveState()
    {
        if (uid_ == 0)
            return;
        // Found by the hash of its name, so extraTemplate must still hold the name that AddState
        // loaded.
        var template = FixedStringExtensions.CalculateHash128(extraTemplate);
        // Released only when it was really taken off the body, to balance the load in AddState.
        if (ECSModelResourceManager.RemoveStateTemplate(uid_, template))
            ECSModelResourceManager.ReleaseStateTemplate(template);
        // The body may be in a state that came from the removed template, so it is sent back to
        // one of its own.
        Play(uid_, idleState);
    }

    public void TestPlayAnim()
    {
        if (uid_ != 0)
            ECSModelResourceManager.PlayAnimation(uid_, cancelSource_, 0, RunClip, 0.2f, -1).Forget();
    }

    /// <summary>
    /// These flags hold the value that the next press sends, not the present one: while isVisible
    /// is false, a press sends false and hides the body.
    /// </summary>
    public void TestVisible() => Turn(ref isVisible, Switch.Visible);
    public void TestDynamicBoneEnable() => Turn(ref isCloseDynamicBone, Switch.DynamicBone);
    public void TestAnimatorEnable() => Turn(ref isCloseAnimator, Switch.Animator);
    /// <summary>
    /// Both kinds of IK share one flag and so change together. Open sets that flag to true, so
    /// there the first press switches on.
    /// </summary>
    public void TestIKEnable() => Turn(ref isCloseIK, Switch.AimIK, Switch.TwoBoneIK);

    /// <summary>Of the whole body.</summary>
    public void SetSpeed(float speed)
    {
        if (uid_ != 0)
            ECSModelResourceManager.SetAnimatorLayerData(uid_, -1, speed, 1);
    }

    public void SetRootJScale(float scale)
    {
        // Scales the Root_J joint alone, by the hash of its name, whereas Follow scales the body
        // as a whole.
        if (uid_ != 0)
            ECSModelResourceManager.SetScale(uid_, Vector3.One * scale, FixedStringExtensions.CalculateHash128(RootJoint));
    }

    public void TestSetMesh()
    {
        if (uid_ == 0 || !skin || !skin!.SharedMesh || !testChangeMesh)
            return;
        // Flipped before use, so the first press shows testChangeMesh and the second the skin's
        // own mesh. Both get the skin's bone list, so the other mesh must be weighted to the same
        // bones in the same order.
        isMeshChanged = !isMeshChanged;
        SetMesh(uid_, isMeshChanged ? testChangeMesh : skin.SharedMesh, skin.Bones, null);
    }

    public void TestSetMaterials()
    {
        // With no materials to change to, it returns before the flag flips, so the toggle stays in
        // step.
        if (uid_ == 0 || !skin || !skin!.SharedMesh || testChangeMaterials.Length == 0)
            return;
        isMaterialChanged = !isMaterialChanged;
        ECSModelResourceManager.SetMaterials(uid_, isMaterialChanged ? testChangeMaterials : skin.SharedMaterials, null);
    }

    protected override void OnGui(Gui gui)
    {
        using var area = gui.Area(new Rect(10, 10, 240, Gui.ScreenSize.Y - 20), gui.Skin.Window);
        using var view = gui.Scroll(ref scrollPos);
        Button("Another body", TestCreateModel);
        Button("How many", ShowCount);
        Button("Put the head on", TestAttach);
        Button("Take it off", TestDetach);
        Button("Run or stand", TestPlayState);
        Button("Further states", TestAddState);
        Button("Without them", TestRemoveState);
        Button("A single clip", TestPlayAnim);
        Button("Visible", TestVisible);
        Button("Animator", TestAnimatorEnable);
        Button("Springs", TestDynamicBoneEnable);
        Button("Limbs that reach", TestIKEnable);
        Button("Half the pace", () => SetSpeed(0.5f));
        Button("Full pace", () => SetSpeed(1));
        Button("Mesh", TestSetMesh);
        Button("Materials", TestSetMaterials);
        // A local, so that the lambdas below capture a component that is not null.
        var light = dayLight ??= Scenode.AddComponent<CreatureLookdevLightSetting>();
        Button("Early morning", () => light.SetLookdevColor(light.EarlyMorningColor));
        Button("Morning", () => light.SetLookdevColor(light.MorningColor));
        Button("High noon", () => light.SetLookdevColor(light.HighNoonColor));
        Button("Sunset", () => light.SetLookdevColor(light.SunsetColor));
        Button("Night", () => light.SetLookdevColor(light.NightColor));

        // Draws the button and runs its action within the same call when it is pressed. Rows are
        // 30 high and stack in the order of the calls.
        void Button(string name, Action action)
        {
            if (gui.Button(gui.Next(height: 30), name))
                action();
        }
    }

    async VeltTask Attach()
    {
        await CreateHeadModel();
        // Looked at after the wait: making the head can give 0, and OnDisable may have cleared the
        // body meanwhile. Without a body the head is still made, but hangs on nothing.
        if (headUid_ == 0 || uid_ == 0)
            return;
        ECSModelResourceManager.AttachBone(headUid_, uid_, FixedStringExtensions.CalculateHash128(HeadPoint));
        // Done after attaching: no offset, no turn and a scale of 1.
        ECSModelResourceManager.SetTransform(headUid_, default, Quaternion.Identity, Vector3.One);
    }

    async VeltTask AddState()
    {
        // Adding needs the loaded template, and the state below is played only once the template
        // is on the body.
        var template = await ECSModelResourceManager.LoadStateTemplate(extraTemplate, cancelSource_, false);
        ECSModelResourceManager.AddStateTemplate(uid_, template, true);
        Play(uid_, 2, new(0, 2));
    }

    /// <summary>The first press switches off.</summary>
    void Turn(ref bool flag, params ReadOnlySpan<Switch> switches)
    {
        if (uid_ == 0)
            return;
        // The flag goes out as it stands and flips afterwards, so it always holds what the next
        // press will send.
        foreach (var one in switches)
            ECSModelResourceManager.SetSwitchEnable(uid_, one, flag);
        flag = !flag;
    }
}
