using DAraz;
using DAraz.Pool.Collections;
using Halvor.Table;
using VeltEngine.Camrig;
using static Orvex.ZGame.CameraDefine;

namespace Orvex.ZGame;

// What other parts of the game ask of the camera. Most of it waits for the next update; what is forced happens at once.
partial class CameraManager
{
    const int MostDialogTemplates = 10;

    readonly int[] templateIdCache_ = new int[MostDialogTemplates];

    /// <param name="open">anything but 0 to switch it on</param>
    /// <param name="state">-1 for the current one</param>
    public void SwitchCameraTemplate(int open, int id, int state = -1) =>
        StateMachineContext!.SwitchList.Add((id, open != 0, state == -1 ? CurrentState : (ECameraState)state));

    public void SwitchCameraTemplate(int[]? opens, int[]? ids, int state = -1)
    {
        if (!AreAsMany(opens?.Length, ids?.Length))
            return;
        for (var i = 0; i < ids!.Length; i++)
            SwitchCameraTemplate(opens![i], ids[i], state);
    }

    /// <param name="immediately">false to wait for the next update</param>
    public void SwitchCameraTemplate(ZList<bool>? opens, ZList<int>? ids, bool immediately = true, ECameraState state = ECameraState.None)
    {
        if (!AreAsMany(opens?.Count, ids?.Count))
            return;
        for (var i = 0; i < ids!.Count; i++)
            if (immediately)
                Machine!.SwitchCameraTemplate(opens![i], ids[i], state);
            else
                StateMachineContext!.SwitchList.Add((ids[i], opens![i], state));
    }

    static bool AreAsMany(int? opens, int? ids)
    {
        if (opens != null && opens == ids)
            return true;
        ZDebug.LogError("ids长度和opens长度不一致");
        return false;
    }

    /// <summary>Opens a state with templates, or closes it and runs them for the walking player.</summary>
    public void CameraInvoke(ECameraState state, bool isOpen, int id, int stopId = 0) =>
        Invoke(state, isOpen, [id], false, stopId == 0 ? [] : [stopId]);

    public void CameraInvoke(ECameraState state, bool isOpen, int[]? ids = null, bool isForce = false) => Invoke(state, isOpen, ids, isForce, []);

    /// <inheritdoc cref="CameraInvoke(ECameraState, bool, int[], bool)"/>
    public void CameraInvoke(int state, bool isOpen, int[]? ids = null, bool isForce = false) => Invoke((ECameraState)state, isOpen, ids, isForce, []);

    /// <param name="stopIds">templates that end with it</param>
    public void CameraInvoke(int state, bool isOpen, ZList<int>? ids, bool isForce = false, ZList<int>? stopIds = null) =>
        Invoke((ECameraState)state, isOpen, ids == null ? [] : [.. ids], isForce, stopIds == null ? [] : [.. stopIds]);

    public void CameraInvokeByList(int state, bool isOpen, ZList<int>? ids, bool isForce = false) => CameraInvoke(state, isOpen, ids, isForce);

    void Invoke(ECameraState state, bool isOpen, ReadOnlySpan<int> ids, bool isForce, ReadOnlySpan<int> stopIds)
    {
        if (!Machine!.Knows(state))
            return;
        var target = isOpen ? state : ECameraState.Default;
        if (isForce)
        {
            Machine.ForceToTransit(target);
            foreach (var id in stopIds)
                if (id != -1)
                    Machine.StopRecenterById(id);
            foreach (var id in ids)
                if (id != -1)
                    Machine.ExecuteRecenterById(id, true);
            return;
        }
        var context = StateMachineContext!;
        foreach (var id in stopIds)
            context.StopIdList.Add((id, target));
        foreach (var id in ids)
            context.IDList.Add((id, target));
        context.InvokeState = state;
        context.ToStateBit[(int)state] = isOpen;
    }

    public void StopRunningCameraTemplate(int id) => Machine!.StopRecenterById(id);

    /// <summary>Runs one of the templates that code fills in.</summary>
    public void ExecuteLogicInnerTemplateById(int id)
    {
        if (id is < LOGIC_INNER_MIN_ID or > LOGIC_INNER_MAX_ID)
            ZDebug.LogError("内部逻辑模板id必须在 {0}-{1}", LOGIC_INNER_MIN_ID, LOGIC_INNER_MAX_ID);
        else
            Machine!.ExecuteRecenterById(id, true);
    }

    public CameraMovementConfig? GetTemporaryConfigById(ECameraState state, int id) => Machine!.GetStateInstance(state)?.GetInnerLogicRecenterById(id);

    Data_P_ZG_CameraMovementDataField_Config? InnerData(ECameraState state, int id) =>
        GetTemporaryConfigById(state, id)?.DataConfigBaseTemplate as Data_P_ZG_CameraMovementDataField_Config;

    /// <summary>Turns the camera to a heading and height, and brings it to a distance.</summary>
    public void SetCameraParam(float x, float y, float z, float speed = 10000)
    {
        if (InnerData(CurrentState, LOGIC_INNER_ROT_SET_ID) is { } data)
            (data.CameraRotX.Value, data.CameraRotY.Value, data.CurZoom.Value) = (x, y, z);
        ExecuteLogicInnerTemplateById(LOGIC_INNER_ROT_SET_ID);
    }

    // Scripts may call it: the rig keeps what it was made with.
    public void CacheDefaultCameraParam() { }

    /// <summary>Runs a template with the next update, and lets the camera turn without delay.</summary>
    public void SetCameraId(int cameraId)
    {
        if (cameraId > 0)
        {
            Array.Fill(templateIdCache_, -1);
            templateIdCache_[0] = cameraId;
            StateMachineContext!.IDList.Add((cameraId, CurrentState));
        }
        for (var i = 0; GetDefaultCM() is { } look && i < 3; i++)
        {
            if (look.GetRig(i).GetStage<CamrigOrbitalTransposer>() is { } body)
                body.m_XDamping = body.m_ZDamping = 0;
            if (look.GetRig(i).GetStage<CamrigComposer>() is { } aim)
                aim.m_HorizontalDamping = 0;
        }
    }

    /// <summary>While blocked, nothing that happens starts templates.</summary>
    public void BlockEvent(bool block)
    {
        if (StateMachineContext is { } context)
            context.BlockEvent = block;
    }

    /// <summary>Moves and turns the camera that stands at a place, from one of its templates.</summary>
    public void UnionCameraInvoke(int[]? ids, Vector3 offsetPos, Vector3 cameraRot)
    {
        if (ids is not [var id, ..] || InnerData(ECameraState.Position, id) is not { } data)
            return;
        SetPlace(data, PlaceOf(data) + offsetPos, cameraRot);
        ExecuteLogicInnerTemplateById(id);
    }

    public void SetUnionCameraParam(int id, Vector3 cameraPos, Vector3 cameraRot)
    {
        if (InnerData(ECameraState.Position, id) is { } data)
            SetPlace(data, cameraPos, cameraRot);
    }

    public void GetUnionCameraParam(int id, out Vector3 cameraPos, out Vector3 cameraRot)
    {
        (cameraPos, cameraRot) = (default, default);
        if (InnerData(ECameraState.Position, id) is { } data)
            (cameraPos, cameraRot) = (PlaceOf(data), new(data.CameraRotX.Value, data.CameraRotY.Value, data.CameraRotZ.Value));
    }

    static Vector3 PlaceOf(Data_P_ZG_CameraMovementDataField_Config data) => new(data.CameraPosX.Value, data.CameraPosY.Value, data.CameraPosZ.Value);

    static void SetPlace(Data_P_ZG_CameraMovementDataField_Config data, Vector3 position, Vector3 angles)
    {
        (data.CameraPosX.Value, data.CameraPosY.Value, data.CameraPosZ.Value) = (position.X, position.Y, position.Z);
        (data.CameraRotX.Value, data.CameraRotY.Value, data.CameraRotZ.Value) = (angles.X, angles.Y, angles.Z);
    }

    /// <summary>Shows a talk about a point, in the way of up to ten templates.</summary>
    public void SwitchDialogCamera(Vector3 lookAtPos, Int32Array templateIdsArray)
    {
        StateMachineContext!.TargetPos = lookAtPos;
        Span<int> ids = stackalloc int[templateIdsArray.Length];
        for (var i = 0; i < ids.Length; i++)
            ids[i] = templateIdsArray[i];
        OpenDialog(ids, ids.Length > 0);
    }

    /// <inheritdoc cref="SwitchDialogCamera(Vector3, Int32Array)"/>
    public void SwitchDialogCamera(Vector3 lookAt, ZList<int>? ids)
    {
        StateMachineContext!.TargetPos = lookAt;
        OpenDialog(ids == null ? [] : [.. ids], ids != null);
    }

    void OpenDialog(ReadOnlySpan<int> ids, bool hasIds)
    {
        Array.Fill(templateIdCache_, -1);
        if (ids.Length > MostDialogTemplates)
        {
            ZDebug.LogError("SwitchDialogCamera 对话相机执行模板数量超过上限 10");
            return;
        }
        ids.CopyTo(templateIdCache_);
        CameraInvoke(ECameraState.Dialog, true, hasIds ? templateIdCache_ : null);
    }

    public void CloseDialogCamera()
    {
        StateMachineContext!.TargetPos = default;
        CameraInvoke(ECameraState.Dialog, false);
    }
}
