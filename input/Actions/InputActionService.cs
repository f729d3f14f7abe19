/*
 * Owns an action for each configured definition and connects it with the keys that are bound to
 * it. Init registers the listener and builds actions and bindings. From then on
 * OnStateMachineEvent passes a changed key to its actions, highest priority first, and Update lets
 * each action work out its value. A config change reads the bindings anew but keeps the action
 * objects, and UnInit takes back what Init did.
 */
using DAraz;
using DAraz.Interface;
using Orvex.Core;

namespace Orvex.ZInput;

/// <summary>All actions of the configuration. A changed key reaches those that it is bound to, by their priority.</summary>
public sealed class InputActionService(
    InputConfigService inputConfigService, InputControlSchemeService inputControlSchemeService, InputModifierService inputModifierService,
    InputStateMachineService inputStateMachineService) : ILifecycle, IUpdate, IInputStateMachineListener
{
    /// <summary>
    /// By ActionId. Entries are only added until UnInit, so an action handed out by GetAction stays
    /// the same object through a rebuild.
    /// </summary>
    readonly Dictionary<int, NewInputAction> actionInstances_ = [];

    public void Init()
    {
        inputStateMachineService.AddStateMachineListener(this);
        createActionInstances();
        inputConfigService.ConfigChanged += onConfigChanged;
    }

    public void UnInit()
    {
        inputConfigService.ConfigChanged -= onConfigChanged;
        inputStateMachineService.RemoveStateMachineListener(this);
        // Others may still hold an action from GetAction, so emptying the dictionary alone would
        // leave their callbacks attached.
        foreach (var (_, action) in actionInstances_)
            action.ActionProcessor.ClearAllCallbacks();
        actionInstances_.Clear();
    }

    public NewInputAction? GetAction(int actionId) => actionInstances_.GetValueOrDefault(actionId);

    public void Update(float deltaTime)
    {
        foreach (var (_, action) in actionInstances_)
            action.Update(deltaTime);
    }

    /// <param name="isResetByChangeScheme">Some actions go on in another scheme.</param>
    public void RestAllActionStates(bool isResetByChangeScheme)
    {
        foreach (var (_, action) in actionInstances_)
            if (!isResetByChangeScheme || action.InputActionDefine.ResetOnCrossScheme)
                action.ResetState();
        // Has to follow the resets, because ResetState would throw away the contributions that
        // GoOn hands in.
        GoOn();
    }

    /// <summary>Presses are over, but whoever still holds a direction means it.</summary>
    void GoOn()
    {
        foreach (var machine in inputStateMachineService.Held)
            foreach (var info in machine.ActionInfos)
                if (GetAction(info.ActionId) is { InputType: InputType.Vector2 } action && inputControlSchemeService.IsSchemeActive(machine.SchemeId))
                {
                    // After a reset the processor knows no machines, and it turns away an unknown
                    // one that is not valid. Buttons and axes are left out above, so a held button
                    // does not press again.
                    machine.IsValid = true;
                    action.ActionProcessor.UpdateFromStateMachine(machine, info);
                }
    }

    /// <summary>Actions stay, with their subscribers; their keys are read anew.</summary>
    void createActionInstances()
    {
        // Without a configuration the actions and bindings stay as they are.
        if (inputConfigService.ConfigData is not { } config)
            return;
        var settings = inputConfigService.InputActionBehaviorSettings!;
        // Actions come before bindings, since the loops below look them up with GetAction. A known
        // ActionId keeps its instance.
        foreach (var definition in config.ActionDefines ?? [])
            if (definition != null && !actionInstances_.ContainsKey(definition.ActionId))
                actionInstances_.Add(definition.ActionId, new(definition, settings));
        inputStateMachineService.ClearAllInputStateMachines();
        foreach (var scheme in config.ControlSchemes ?? [])
            foreach (var entry in scheme?.ActionBindings ?? [])
            {
                if (GetAction(entry.ActionId) is not { } action)
                {
                    ZDebug.LogError("ActionId {0} not found in action instances.", entry.ActionId);
                    continue;
                }
                action.SchemeIds.Add(scheme!.Id);
                // The processor's contributions are keyed by the machines from before the rebuild,
                // so they have to go together with those.
                action.ResetState();
                // A missing BindingGroup makes the comparison false, so the loop does not run.
                for (var i = 0; i < entry.BindingGroup?.Count; i++)
                {
                    if (entry.BindingGroup[i]?.Bindings is not { Count: > 0 } bindings)
                        ZDebug.LogError("ActionId {0} has empty binding group at index {1} in scheme {2}", entry.ActionId, i, scheme.Id);
                    else
                        foreach (var binding in bindings)
                            Bind(scheme.Id, entry.ActionId, binding);
                }
            }
    }

    void Bind(int schemeId, int actionId, InputBinding? binding)
    {
        // An entry without a device is an empty slot and registers nothing.
        if (binding is null or { DeviceType: EInputDeviceType.None })
            return;
        var modifier = inputModifierService.GetModifierElementId(binding.DeviceType, binding.Modifier);
        // While its modifier's slot is empty, the button is that of another action.
        if (modifier == 0 && binding is { DeviceType: EInputDeviceType.Joystick, Modifier: >= 0 })
            return;
        // Direction and axis go with the action, not with the key, so one key can mean left to one
        // action and a press to another.
        inputStateMachineService.RegisterInputStateMachine(schemeId, binding.DeviceType, binding.ElementId, modifier)
            .ActionInfos.Add(new(actionId, binding.Direction, binding.AxisType));
    }

    void onConfigChanged(InputConfigChangeType changeType)
    {
        // In other modes the bindings stay as Init built them.
        if (!GameContext.IsPlayInPCMode)
            return;
        try
        {
            createActionInstances();
        }
        catch (Exception e)
        {
            // A failure is logged here and does not reach whoever raised ConfigChanged.
            ZDebug.LogError("Rebuild on config change failed: " + e.Message);
        }
    }

    public void OnStateMachineEvent(InputKeyStateMachine stateMachine, float currentTime)
    {
        // Sorted at each event, because SetPriority can change the order at any time after the
        // bindings were made.
        SortByPriority(stateMachine.ActionInfos);
        // With priorities 10 (blocking), 10 and 5, both tens get a press and the 5 does not, as
        // only lower ones are held back. When the key is no longer active, all three are told.
        var blockPriority = int.MinValue;
        foreach (var info in stateMachine.ActionInfos)
        {
            // Whoever saw the press has to see the release, even if somebody else has the key now.
            if (GetAction(info.ActionId) is not { } action || action.Priority < blockPriority && stateMachine.IsActive)
                continue;
            action.ActionProcessor.UpdateFromStateMachine(stateMachine, info);
            // An action that cannot be used at present does not block, so the key goes on to those
            // below it.
            if (action.IsBolcking && inputControlSchemeService.IsActionCanUse(info.ActionId))
                blockPriority = action.Priority;
        }
    }

    /// <summary>The lists are short and mostly in order; equals stay as they are.</summary>
    void SortByPriority(List<InputKeyStateMachineActionInfo> infos)
    {
        // Only a strictly higher priority moves forward: 1, 3a, 3b becomes 3a, 3b, 1.
        for (var i = 1; i < infos.Count; i++)
            for (var j = i; j > 0 && PriorityOf(infos[j]) > PriorityOf(infos[j - 1]); j--)
                (infos[j], infos[j - 1]) = (infos[j - 1], infos[j]);
    }

    /// <summary>
    /// An entry without an action sorts to the end.
    /// </summary>
    int PriorityOf(InputKeyStateMachineActionInfo info) => GetAction(info.ActionId)?.Priority ?? int.MinValue;
}
