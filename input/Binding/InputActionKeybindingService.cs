/*
 * Replaces one binding at a time with a key that the player presses. StartListening notes the
 * place and the callbacks; Update then looks for an input each frame, asks the caller whether it
 * is allowed, and has TryBind check and bind it. A conflict is kept in currentConflict_ and halts
 * the search until ResolveConflictAndApply swaps the keys or gives up. A wait ends in
 * StopListening, which clears the callbacks before it tells the caller.
 */
using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Waits for the key that the player wants in the place of another, and binds it.</summary>
public sealed partial class InputActionKeybindingService(InputConfigService inputConfigService, InputModifierService inputModifierService, InputDeviceService inputDeviceService) : IUpdate
{
    /// <summary>
    /// A conflict that is answered later than this ends the wait and changes no binding.
    /// </summary>
    const float ConflictSeconds = 5 * 60;

    /// <summary>
    /// StopListening leaves these as they are, so they mean something only while isListening_ is
    /// true.
    /// </summary>
    int listeningSchemeId_, listeningActionId_, listeningGroupIndex_, listeningBindingIndex_, startFrame_;
    float listeningStartTime_;

    /// <summary>What was bound when the waiting began, also once something else took its place.</summary>
    InputBinding? listeningBinding_;

    (DetectedInputData Input, ConflictInfo Info, float Time)? currentConflict_;
    Func<DetectedInputData, bool>? isInputAllowedCallback_;
    Action<ConflictInfo>? onConflictFoundCallback_;
    Action? onInputMappedCallback_, onStopListeningCallback_;
    bool isListening_;

    /// <summary>Until it is resolved, no other key is looked for.</summary>
    public bool HasPendingConflict => currentConflict_ != null;

    public InputListeningOptions InputListeningOptions { get; } = new();

    /// <param name="forceStart">Ends an earlier wait instead of giving way to it.</param>
    public bool StartListening(int schemeId, int actionId, int groupIndex, int bindingIndex, Func<DetectedInputData, bool>? isInputAllowedCallback,
        Action<ConflictInfo>? onConflictFoundCallback, Action? onInputMappedCallback, Action? onStopCallback, bool forceStart)
    {
        // This runs the earlier wait's stop callback. If that begins a wait of its own, the check
        // below gives way to it, even with forceStart.
        if (forceStart)
            StopListening();
        if (isListening_)
            return false;
        (listeningSchemeId_, listeningActionId_, listeningGroupIndex_, listeningBindingIndex_) = (schemeId, actionId, groupIndex, bindingIndex);
        (isInputAllowedCallback_, onConflictFoundCallback_, onInputMappedCallback_, onStopListeningCallback_) =
            (isInputAllowedCallback, onConflictFoundCallback, onInputMappedCallback, onStopCallback);
        (listeningStartTime_, startFrame_) = (Time.RealtimeSinceStartup, Time.FrameCount);
        currentConflict_ = null;
        listeningBinding_ = FindBinding(schemeId, actionId, groupIndex, bindingIndex);
        return isListening_ = true;
    }

    public void StopListening()
    {
        if (!isListening_)
            return;
        isListening_ = false;
        // Taken out and called last, so that the callback can start a new wait without having its
        // fields wiped afterwards.
        var onStop = onStopListeningCallback_;
        (listeningBinding_, currentConflict_) = (null, null);
        (isInputAllowedCallback_, onConflictFoundCallback_, onInputMappedCallback_, onStopListeningCallback_) = (null, null, null, null);
        onStop?.Invoke();
    }

    /// <summary>
    /// Compares the binding now at that place with the noted one, not the indices. The null check
    /// keeps an empty place from matching when nothing was noted.
    /// </summary>
    public bool IsListening(int schemeId, int actionId, int groupIndex, int bindingIndex) =>
        listeningBinding_ != null && FindBinding(schemeId, actionId, groupIndex, bindingIndex) == listeningBinding_;

    public void Update(float deltaTime)
    {
        // What began the wait is still pressed in its first frame.
        if (!isListening_ || HasPendingConflict || Time.FrameCount == startFrame_)
            return;
        var options = InputListeningOptions;
        // Stands before Detect, so that Escape cancels and is not bound. A Timeout of 0 or less
        // waits without end. An open conflict returns above, so neither of the two ends it.
        if (options.AllowEscapeToCancel && inputDeviceService.GetButtonDown(EInputDeviceType.Keyboard, (int)KeyCode.Escape)
            || options.Timeout > 0 && Time.RealtimeSinceStartup - listeningStartTime_ >= options.Timeout)
        {
            StopListening();
            return;
        }
        var detected = Detect();
        // Without a callback everything is allowed, as null is not false. The callback is asked
        // before the check for conflicts, so a refused key reports none. If nothing gets bound,
        // the search goes on in the next frame.
        if (detected != DetectedInputData.Empty && isInputAllowedCallback_?.Invoke(detected) != false && TryBind(detected))
            Finish();
    }

    /// <returns>Whether the new key is bound.</returns>
    public bool ResolveConflictAndApply(ConflictResolutionStrategy strategy)
    {
        if (currentConflict_ is not { } conflict)
        {
            ZDebug.LogError("没有待解决的冲突上下文");
            return false;
        }
        // Any strategy but Swap gives up the new key and leaves the bindings as they were.
        if (strategy != ConflictResolutionStrategy.Swap || Time.RealtimeSinceStartup - conflict.Time > ConflictSeconds)
        {
            StopListening();
            return false;
        }
        // With the conflict gone, Update looks for keys again if the binding below fails.
        currentConflict_ = null;
        // Not null here, since Detect finds no input without a noted binding, and so no conflict
        // can arise. If the waiting action has K and the player presses J, those on J get K first,
        // and then the action gets J.
        var old = listeningBinding_!;
        foreach (var other in conflict.Info.ConflictingInfos)
            inputConfigService.ModifyActionBinding(other.SchemeId, other.ActionId, other.GroupIndex, other.BindingIndex, old.DeviceType, old.ElementId);
        if (!Bind(conflict.Input))
            return false;
        Finish();
        return true;
    }

    void Finish()
    {
        // Has to come before StopListening, which clears this callback. The stop callback
        // therefore follows the mapped one.
        onInputMappedCallback_?.Invoke();
        StopListening();
    }

    bool TryBind(DetectedInputData detected)
    {
        var result = Validate(detected);
        if (result.IsValid)
            return Bind(detected);
        if (result.ConflictInfo is { } conflict)
        {
            // Set before the callback, which may then call ResolveConflictAndApply straight away.
            currentConflict_ = (detected, conflict, Time.RealtimeSinceStartup);
            onConflictFoundCallback_?.Invoke(conflict);
        }
        // Also false when the callback has already resolved the conflict, so that Update does not
        // call Finish a second time.
        return false;
    }

    bool Bind(DetectedInputData detected)
    {
        // A refusal and an exception end alike: logged and false, and the caller leaves the wait
        // running.
        try
        {
            if (inputConfigService.ModifyActionBinding(listeningSchemeId_, listeningActionId_, listeningGroupIndex_, listeningBindingIndex_, detected.DeviceType, detected.ElementId))
                return true;
            ZDebug.LogError("绑定修改失败: Action {0} - {1}:{2}", listeningActionId_, detected.DeviceType, detected.ElementId);
        }
        catch (Exception e)
        {
            ZDebug.LogError("应用绑定修改时发生异常: " + e.Message);
        }
        return false;
    }

    /// <summary>
    /// Indices out of range, negative ones too, give null and do not throw.
    /// </summary>
    InputBinding? FindBinding(int schemeId, int actionId, int groupIndex, int bindingIndex) =>
        GroupsOf(schemeId, actionId).ElementAtOrDefault(groupIndex)?.Bindings?.ElementAtOrDefault(bindingIndex);

    List<InputBindingGroup> GroupsOf(int schemeId, int actionId)
    {
        var groups = new List<InputBindingGroup>();
        inputConfigService.GetGroupBindingsBySchemeAndAction(schemeId, actionId, groups);
        return groups;
    }
}
