/*
 * Passes a button state on to a list of transitions and ties them to the object's life: Awake runs
 * Init on them, OnDestroy UnInit. Empty entries are skipped.
 */
namespace Orvex.ZUi;

/// <summary>Lets further graphics follow the state of the button on the same object.</summary>
public sealed partial class ZGraphicsStateTransition : VeltBehaviour
{
    [SerializeField] TransitionData?[] transitionArray_ = [null];

    public void DoStateTransition(int state, bool instant)
    {
        // A state that comes while the object is inactive is dropped, not kept for later.
        if (!Scenode.ActiveInHierarchy)
            return;
        foreach (var data in transitionArray_)
            data?.DoStateTransition((SelectionState)state, instant);
    }

    protected override void Awake()
    {
        foreach (var data in transitionArray_)
            data?.Init();
    }

    protected override void OnDestroy()
    {
        foreach (var data in transitionArray_)
            data?.UnInit();
    }
}
