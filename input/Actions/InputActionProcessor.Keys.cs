/*
 * Gathers what each key adds to one action and boils it down to a single pending value.
 * UpdateFromStateMachine stores the key's contribution, lets its device take a free action and
 * recomputes pending_; the next Update hands that to Apply, which makes it the action's state.
 * Machines count only while they are valid and belong to ActiveDevice, so a change on another
 * device is stored but does not move the value.
 */
using Orvex.Utility;

namespace Orvex.ZInput;

partial class InputActionProcessor
{
    /// <summary>What each key says: a direction, or a button or an axis as X.</summary>
    readonly Dictionary<InputKeyStateMachine, Vector2> contributions_ = [];

    /// <summary>
    /// Recomputed at each accepted change, so of several changes between two updates Apply sees
    /// only the last outcome.
    /// </summary>
    Vector2 pending_;
    bool hasPending_;

    /// <summary>A key of the action has changed.</summary>
    public void UpdateFromStateMachine(InputKeyStateMachine stateMachine, InputKeyStateMachineActionInfo info)
    {
        // Noted before the check below, so a change that is then turned away still counts as the
        // last trigger.
        LastTriggerDevice = stateMachine.DeviceType;
        lastTriggerKeys_.Clear();
        lastTriggerKeys_.Add(stateMachine.Key);
        if (stateMachine.ModifierElementId != 0)
            lastTriggerKeys_.Add(new(stateMachine.DeviceType, stateMachine.ModifierElementId));

        // Once its scheme is off, a key can still be let go.
        if (!stateMachine.IsValid && (stateMachine.IsActive || !contributions_.ContainsKey(stateMachine)))
            return;
        hasPending_ = true;
        var value = contributions_[stateMachine] = ValueOf(stateMachine, info);
        // Has to come before the selection: Counts compares with ActiveDevice, so the press that
        // takes a free action would otherwise be left out of it.
        if (ActiveDevice == EInputDeviceType.None && (inputType == InputType.Button ? value.X > 0 : value.Length > ActivityThreshold))
            ActiveDevice = stateMachine.DeviceType;
        pending_ = inputType == InputType.Vector2 ? SelectDirection() : new(Select(static value => value.X), 0);
    }

    Vector2 ValueOf(InputKeyStateMachine machine, InputKeyStateMachineActionInfo info)
    {
        var sign = info.Direction == InputDirection.Negative ? -1 : 1;
        switch (inputType)
        {
            case InputType.Button:
                return new(machine.IsPressed ? 1 : 0, 0);
            case InputType.Axis:
                // With Full an axis value of 0.4 stays 0.4; with Negative it becomes -1, as a
                // pressed key does.
                return new(machine.CurrentAxisValue != 0 && info.Direction == InputDirection.Full ? machine.CurrentAxisValue
                    : machine.CurrentAxisValue != 0 || machine.IsPressed ? sign : 0, 0);
            default:
                if (machine.CurrentVector2Value != Vector2.Zero)
                    return machine.CurrentVector2Value;
                // Here the direction gives its sign to keys only; an axis value keeps its own.
                var part = machine.CurrentAxisValue != 0 ? machine.CurrentAxisValue : machine.IsPressed ? sign : 0;
                return info.Vector2Axis switch { Vector2Axis.XAxis => new(part, 0), Vector2Axis.YAxis => new(0, part), _ => default };
        }
    }

    /// <summary>A stick that is moved counts alone, keys together.</summary>
    Vector2 SelectDirection()
    {
        var (stick, best) = (default(InputKeyStateMachine), default(Vector2));
        foreach (var (machine, value) in contributions_)
            if (Counts(machine) && machine.CurrentVector2Value != Vector2.Zero && IsStronger(value.SquaredLength, machine, best.SquaredLength, stick))
                (stick, best) = (machine, value);
        // X and Y are chosen apart, so keys at (0, 1) and (1, 0) give (1, 1), which Apply may
        // shorten to length 1.
        return stick != null ? best : new(Select(static value => value.X), Select(static value => value.Y));
    }

    /// <summary>The strongest, and of equals the one that changed last.</summary>
    float Select(Func<Vector2, float> partOf)
    {
        var (chosen, best) = (default(InputKeyStateMachine), 0f);
        // Parts that are 0 are skipped, so a key that was let go cannot win by being the latest.
        foreach (var (machine, value) in contributions_)
            if (Counts(machine) && partOf(value) is not 0 and var part && IsStronger(MathF.Abs(part), machine, MathF.Abs(best), chosen))
                (chosen, best) = (machine, part);
        return best;
    }

    bool Counts(InputKeyStateMachine machine) => machine.IsValid && machine.DeviceType == ActiveDevice;

    /// <summary>
    /// Left at -1 and right at 1 are equally strong, so the later one wins and they do not cancel
    /// out.
    /// </summary>
    static bool IsStronger(float strength, InputKeyStateMachine machine, float best, InputKeyStateMachine? chosen) =>
        chosen == null || (ZMathExtension.FloatEquals(strength, best) ? machine.LastEventTime > chosen.LastEventTime : strength > best);
}
