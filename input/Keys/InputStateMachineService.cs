/*
 * Hears of changes as a key and axis listener and passes them to the machines of the key, one for
 * each scheme and modifier. A change goes through the filters, then into the modifier states if
 * the key is a modifier; Collect then finds the machines, and IsMeant picks and queues those whose
 * modifiers fit. Update tells the listeners of the queue and empties it. Changes therefore have to
 * arrive before Update to be told in the same frame.
 */
using DAraz;
using DAraz.Interface;
using VeltEngine;

namespace Orvex.ZInput;

/// <summary>Decides for every change of a key which schemes and modifiers it concerns, and tells of each key once a frame.</summary>
public sealed class InputStateMachineService(InputModifierService inputModifierService, InputControlSchemeService inputControlSchemeService, InputConfigService inputConfigService)
    : ILifecycle, IUpdate, IInputKeyListener, IInputAxisListener
{
    /// <summary>
    /// By main key; the machines in one list differ in scheme or modifier.
    /// </summary>
    readonly Dictionary<InputKey, List<InputKeyStateMachine>> inputStateMachines_ = [];

    /// <summary>Which modifiers are held.</summary>
    readonly Dictionary<InputKey, bool> currentModifierStates_ = [];

    /// <summary>
    /// Waits for the next Update. IsWaiting on a machine says that it is in here.
    /// </summary>
    readonly List<InputKeyStateMachine> needUpdateStateMachineList_ = [];
    /// <summary>
    /// Filled by Collect and read by IsMeant right after it, so it only holds for the key collected
    /// last.
    /// </summary>
    readonly HashSet<InputKey> neededModifiers_ = [];

    readonly List<IInputStateMachineListener> stateMachineListeners_ = [];
    readonly List<IInputFilter> inputFilters_ = [];

    /// <summary>In all schemes, also in those that were off when the key was pressed.</summary>
    public IEnumerable<InputKeyStateMachine> Held => inputStateMachines_.Values.SelectMany(static machines => machines).Where(static machine => machine.IsActive);

    public void Init()
    {
        inputConfigService.ConfigChanged += onConfigChanged;
        initializeModifierStates();
    }

    public void UnInit()
    {
        inputConfigService.ConfigChanged -= onConfigChanged;
        ClearAllInputStateMachines();
        currentModifierStates_.Clear();
        stateMachineListeners_.Clear();
        inputFilters_.Clear();
    }

    public void AddStateMachineListener(IInputStateMachineListener listener)
    {
        if (!stateMachineListeners_.Contains(listener))
            stateMachineListeners_.Add(listener);
    }

    public void RemoveStateMachineListener(IInputStateMachineListener listener) => stateMachineListeners_.Remove(listener);

    public void AddInputFilter(IInputFilter filter)
    {
        if (!inputFilters_.Contains(filter))
            inputFilters_.Add(filter);
    }

    public void RemoveInputFilter(IInputFilter filter) => inputFilters_.Remove(filter);

    /// <summary>The one that exists already, or a new one.</summary>
    public InputKeyStateMachine RegisterInputStateMachine(int schemeId, EInputDeviceType deviceType, int primaryElementId, int modifierElementId)
    {
        // Scheme, key and modifier together name one machine, so bindings that share all three
        // share its state too.
        if (GetInputKeyStateMachine(schemeId, deviceType, primaryElementId, modifierElementId) is { } known)
            return known;
        var key = new InputKey(deviceType, primaryElementId);
        if (!inputStateMachines_.TryGetValue(key, out var machines))
            inputStateMachines_.Add(key, machines = []);
        var machine = new InputKeyStateMachine(schemeId, key, modifierElementId);
        machines.Add(machine);
        return machine;
    }

    public void UnregisterInputStateMachine(int schemeId, EInputDeviceType deviceType, int primaryElementId, int modifierElementId)
    {
        // A machine that is already queued stays there, so its last change is still told in the
        // next Update.
        if (GetInputKeyStateMachine(schemeId, deviceType, primaryElementId, modifierElementId) is { } machine)
            inputStateMachines_[machine.Key].Remove(machine);
    }

    public InputKeyStateMachine? GetInputKeyStateMachine(int schemeId, EInputDeviceType deviceType, int primaryElementId, int modifierElementId) =>
        inputStateMachines_.GetValueOrDefault(new(deviceType, primaryElementId))?.Find(machine => machine.SchemeId == schemeId && machine.ModifierElementId == modifierElementId);

    /// <summary>
    /// Drops the machines without ending them, and what was queued is not told. Registering again
    /// gives new machines.
    /// </summary>
    public void ClearAllInputStateMachines()
    {
        inputStateMachines_.Clear();
        needUpdateStateMachineList_.Clear();
    }

    public void OnKeyDown(InputKey key, float currentTime)
    {
        if (shouldFilterInput(key, currentTime))
            return;
        // Comes before the machines are asked, so that they already see the modifier as held. Only
        // modifiers have an entry; other keys must not get one.
        if (currentModifierStates_.ContainsKey(key))
            currentModifierStates_[key] = true;
        if (Collect(key) is { } machines)
            foreach (var machine in machines)
                if (IsMeant(machine))
                    machine.OnKeyDown(currentTime);
    }

    public void OnKeyUp(InputKey key, float currentTime)
    {
        if (shouldFilterInput(key, currentTime))
            return;
        if (currentModifierStates_.GetValueOrDefault(key))
        {
            currentModifierStates_[key] = false;
            // Needed because IsMeant refuses a chord once its modifier is up. If Control is let go
            // before the other key, that key's release no longer reaches the chord's machine, so
            // it has to end here.
            EndChords(key, currentTime);
        }
        if (Collect(key) is { } machines)
            foreach (var machine in machines)
                if (IsMeant(machine))
                    machine.OnKeyUp(currentTime);
    }

    public void OnAxisChanged(InputKey axisKey, float currentValue, float previousValue, float currentTime)
    {
        if (!shouldFilterInput(axisKey, currentTime) && Collect(axisKey) is { } machines)
            foreach (var machine in machines)
                if (IsMeant(machine))
                    machine.OnAxisChanged(currentValue, currentTime);
    }

    public void OnVector2Changed(InputKey vector2Key, Vector2 currentValue, Vector2 previousValue, float currentTime)
    {
        if (!shouldFilterInput(vector2Key, currentTime) && Collect(vector2Key) is { } machines)
            foreach (var machine in machines)
                if (IsMeant(machine))
                    machine.OnVector2Changed(currentValue, currentTime);
    }

    public void Update(float deltaTime)
    {
        // By index, because a listener may cause further changes that make the list longer; those
        // are told in this same loop.
        for (var i = 0; i < needUpdateStateMachineList_.Count; i++)
        {
            var machine = needUpdateStateMachineList_[i];
            // Cleared before the listeners are called, so that a change they cause can queue the
            // machine again.
            machine.IsWaiting = false;
            // A failure ends the telling of this machine only; the next ones still have their
            // turn.
            try
            {
                foreach (var listener in stateMachineListeners_)
                    listener.OnStateMachineEvent(machine, Time.Now);
            }
            catch (Exception e)
            {
                ZDebug.LogError("Error updating state machine: " + e.Message + "\n" + e.StackTrace);
            }
        }
        needUpdateStateMachineList_.Clear();
    }

    bool shouldFilterInput(InputKey key, float currentTime)
    {
        // Filters are asked in the order in which they were added, and the first that says yes
        // ends the search.
        foreach (var filter in inputFilters_)
            if (filter.ShouldFilter(key, currentTime))
                return true;
        return false;
    }

    /// <summary>All machines of the key, also of schemes that are off: they keep track of it.</summary>
    List<InputKeyStateMachine>? Collect(InputKey key)
    {
        if (!inputStateMachines_.TryGetValue(key, out var machines))
            return null;
        neededModifiers_.Clear();
        foreach (var machine in machines)
        {
            machine.IsValid = inputControlSchemeService.IsSchemeActive(machine.SchemeId);
            // Only modifiers that some machine of this key needs can hold back its plain use, also
            // those of schemes that are off. With Control held, a key without any Control binding
            // still works alone.
            if (machine.ModifierElementId != 0)
                neededModifiers_.Add(new(key.DeviceType, machine.ModifierElementId));
        }
        return machines;
    }

    /// <summary>
    /// Say a key has one machine alone and one with Control. If Control is held when the key goes
    /// down, only the second is meant; if not, only the first. Those that are refused are not
    /// queued either.
    /// </summary>
    bool IsMeant(InputKeyStateMachine machine)
    {
        if (!machine.IsModifierStateMatched(currentModifierStates_, neededModifiers_))
            return false;
        Wait(machine);
        return true;
    }

    /// <summary>Whoever lets go of a modifier lets go of all that needs it.</summary>
    void EndChords(InputKey modifier, float currentTime)
    {
        foreach (var (key, machines) in inputStateMachines_)
            if (key.DeviceType == modifier.DeviceType)
                foreach (var machine in machines)
                    if (machine.ModifierElementId == modifier.ElementId && inputControlSchemeService.IsSchemeActive(machine.SchemeId))
                    {
                        // All three kinds of value are ended, whichever the key has: OnKeyUp does
                        // nothing if it was not pressed, and the others are set to zero.
                        machine.OnKeyUp(currentTime);
                        machine.OnAxisChanged(0, currentTime);
                        machine.OnVector2Changed(Vector2.Zero, currentTime);
                        Wait(machine);
                    }
    }

    void Wait(InputKeyStateMachine machine)
    {
        if (machine.IsWaiting)
            return;
        machine.IsWaiting = true;
        needUpdateStateMachineList_.Add(machine);
    }

    /// <summary>
    /// The keys of this map are the modifiers in use now, so it is built anew when the config
    /// changes. Each counts as up until its next press arrives. Setting by index bears a modifier
    /// that lies in both slots.
    /// </summary>
    void initializeModifierStates()
    {
        currentModifierStates_.Clear();
        foreach (var modifier in inputModifierService.GetAllModifiers())
            currentModifierStates_[modifier] = false;
    }

    /// <summary>
    /// The kind of change is not looked at, so one that leaves the slots alone resets the modifiers
    /// too.
    /// </summary>
    void onConfigChanged(InputConfigChangeType changeType) => initializeModifierStates();
}
