namespace Orvex.ZInput;

public interface IInputStateMachineListener
{
    /// <summary>Once a frame for each key that has changed.</summary>
    void OnStateMachineEvent(InputKeyStateMachine stateMachine, float currentTime);
}
