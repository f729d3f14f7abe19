using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

/// <summary>The screen of the start, for as long as there is no other. Without it all operations do nothing.</summary>
public sealed partial class UpdaterUI : VeltBehaviour
{
    static UpdaterUI? instance_;

    [SerializeField] Scenode? sliderRoot_ = null;
    [SerializeField] Slider? slider_ = null;
    [SerializeField] SdfText? sliderTipsInfo_ = null;
    [SerializeField] SdfText? sliderDescInfo_ = null;

    protected override void Awake() => instance_ = this;

    protected override void Update() => moveProgress();

    protected override void OnDestroy()
    {
        if (instance_ == this)
            instance_ = null;
    }
}
