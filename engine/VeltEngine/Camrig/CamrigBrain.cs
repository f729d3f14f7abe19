/*
 * Picks the live camera each step, blends it over those shown before and writes the result to its
 * own transform and Camera. ManualUpdate begins a blend when the live camera changes, drops what
 * is covered, advances the cameras and then mixes their states from the oldest to the newest. The
 * newest override is laid over that mix. LateUpdate runs the step unless UpdateByHand is set, in
 * which case the caller must do it.
 */
namespace VeltEngine.Camrig;

/// <summary>Shows the live rig camera through the camera on its object, and blends from one to the next.</summary>
public sealed class CamrigBrain : VeltBehaviour
{
    /// <param name="Start">The share of the picture that it had before its blend began.</param>
    record struct Shown(CamrigCameraBase Camera, CamrigBlendDefinition Blend, float Start, float Since)
    {
        /// <summary>
        /// A camera that already had 0.3 of the picture stands at 0.65 when its blend is half done.
        /// </summary>
        public readonly float Weight => Start + (1 - Start) * Blend.WeightAfter(Since);
    }

    record struct Override(int Id, CamrigCameraBase? From, CamrigCameraBase? To, float Weight)
    {
        /// <summary>
        /// The camera blended to goes first; a missing or destroyed one gives way to the one
        /// blended from.
        /// </summary>
        public readonly CamrigCameraBase? Seen => To is { } to && to ? to : From is { } from && from ? from : null;
    }

    public CamrigBlendDefinition m_DefaultBlend = new() { m_Style = RigBlendStyle.EaseInOut, m_Time = 2 };
    public CamrigBlenderSettings? m_CustomBlends;

    // Each blends over those before it; the newest is last.
    readonly List<Shown> shown = [];
    readonly List<Override> overrides = [];
    Camera? camera_;
    int lastId;

    public CamrigCameraBase? ActiveVirtualCamera =>
        overrides.Count > 0 && overrides[^1].Seen is { } seen ? seen : shown.Count > 0 && shown[^1].Camera ? shown[^1].Camera : null;

    /// <summary>
    /// Finished blends drop what lies below them, so more than one entry means that a blend is
    /// running.
    /// </summary>
    public bool IsBlending => shown.Count > 1;

    public CameraState CurrentCameraState { get; private set; } = CameraState.Default;

    public bool UpdateByHand { get; set; }

    /// <summary>Also while another is taking its place.</summary>
    public bool IsShown(CamrigCameraBase camera)
    {
        foreach (var entry in shown)
            if (entry.Camera == camera)
                return true;
        return false;
    }

    /// <summary>One step by the frame's own time.</summary>
    public void ManualUpdate()
    {
        var deltaTime = Time.DeltaTime;
        if (CamrigCameraBase.Live is { } live && (shown.Count == 0 || shown[^1].Camera != live))
            Begin(live);
        // Going down keeps the indexes right when an entry is removed. The newest stays even if
        // its camera is destroyed; the mixing below skips it.
        for (var i = shown.Count - 1; i >= 0; i--)
        {
            shown[i] = shown[i] with { Since = shown[i].Since + deltaTime };
            if (!shown[i].Camera && i < shown.Count - 1)
                shown.RemoveAt(i);
        }
        // What a finished blend covers is no longer seen.
        for (var i = shown.Count - 1; i > 0; i--)
            if (shown[i].Weight >= 1)
            {
                // The newest entry with full weight becomes the bottom one. A cut has weight 1
                // from the start, so it clears those below in the step that begins it.
                shown.RemoveRange(0, i);
                break;
            }
        if (shown.Count == 0 && overrides.Count == 0)
            return;
        // The cameras advance before any state is read, so that the whole mix belongs to the same
        // frame.
        foreach (var entry in shown)
            Advance(entry.Camera, deltaTime);
        // The last picture stands in when no shown camera is left. The bottom entry's weight is
        // not used, as there is nothing below to mix it with.
        var state = CurrentCameraState;
        for (var i = 0; i < shown.Count; i++)
            if (shown[i].Camera)
                state = i == 0 ? shown[i].Camera.State
                    : CameraState.Lerp(state, shown[i].Camera.State, shown[i].Weight, shown[i].Camera.BlendHint);
        if (overrides.Count > 0)
            state = Overridden(overrides[^1], state, deltaTime);
        Show(state);
    }

    /// <summary>A cutscene decides what is seen, until it releases the id.</summary>
    /// <param name="id">Below 0 for a new one.</param>
    /// <returns>The id.</returns>
    public int SetOverride(int id, CamrigCameraBase? a, CamrigCameraBase? b, float weightB)
    {
        if (id < 0)
            id = ++lastId;
        var entry = new Override(id, a, b, weightB);
        // A known id is replaced in place and keeps its rank; a new one goes on top and is the one
        // seen.
        if (overrides.FindIndex(other => other.Id == id) is var index and >= 0)
            overrides[index] = entry;
        else
            overrides.Add(entry);
        return id;
    }

    public void ReleaseOverride(int id) => overrides.RemoveAll(entry => entry.Id == id);

    protected override void LateUpdate()
    {
        if (!UpdateByHand)
            ManualUpdate();
    }

    void Begin(CamrigCameraBase live)
    {
        var blend = m_DefaultBlend;
        // With nothing to blend from, the first camera cuts in. The definition is a copy, so the
        // default keeps its style.
        if (shown.Count == 0)
            blend.m_Style = RigBlendStyle.Cut;
        else if (m_CustomBlends is { } custom && shown[^1].Camera is { } from && from)
            foreach (var entry in custom.m_CustomBlends)
                if (entry.Fits(from.Name, live.Name))
                {
                    blend = entry.m_Blend;
                    break;
                }
        // The share must be read before the camera's old entry goes. If A is covered 0.4 by B and
        // comes back, it starts at 0.6 over B, and the picture does not jump.
        var share = ShareOf(live);
        shown.RemoveAll(entry => entry.Camera == live);
        shown.Add(new(live, blend, share, 0));
    }

    /// <summary>How much of the picture is a camera's.</summary>
    float ShareOf(CamrigCameraBase camera)
    {
        var share = 0f;
        // Each layer above takes its weight from what lies below: the bottom camera has 1, and 0.7
        // after a layer of 0.3. Meeting the camera itself sets the share anew.
        for (var i = 0; i < shown.Count; i++)
            share = shown[i].Camera != camera ? share * (1 - shown[i].Weight) : i == 0 ? 1 : shown[i].Weight;
        return share;
    }

    static void Advance(CamrigCameraBase camera, float deltaTime)
    {
        // A camera switched off during a blend is not advanced and goes on giving its last state.
        if (camera && camera.IsActiveAndEnabled)
            camera.Advance(deltaTime);
    }

    CameraState Overridden(in Override entry, in CameraState below, float deltaTime) =>
        CameraState.Lerp(StateOf(entry.From, below, deltaTime), StateOf(entry.To, below, deltaTime), entry.Weight, RigBlendHint.None);

    /// <summary>
    /// A missing or inactive camera gives the picture below, so an override with one camera blends
    /// from or to normal play.
    /// </summary>
    CameraState StateOf(CamrigCameraBase? camera, in CameraState below, float deltaTime)
    {
        if (camera is null || !camera || !camera.IsActiveAndEnabled)
            return below;
        // Shown cameras were advanced earlier in this step; a second time would double their
        // movement.
        if (!IsShown(camera))
            camera.Advance(deltaTime);
        return camera.State;
    }

    void Show(in CameraState state)
    {
        CurrentCameraState = state;
        Transform.SetPositionAndRotation(state.FinalPosition, state.FinalOrientation);
        // The component is looked up until it is found. Without one, the transform and
        // CurrentCameraState are still set.
        if ((camera_ ??= GetComponent<Camera>()) is not { } camera || !camera)
            return;
        (camera.FieldOfView, camera.Near, camera.Far, camera.OrthoSize) = (state.Lens.FieldOfView, state.Lens.NearClipPlane, state.Lens.FarClipPlane, state.Lens.OrthographicSize);
        if (state.Lens.ModeOverride != RigLensMode.None)
            camera.Orthographic = state.Lens.ModeOverride == RigLensMode.Orthographic;
    }
}
