using VeltEngine;
using VeltEngine.Sdft;
using VeltEngine.UI;

/// <summary>The screen of the start, for as long as there is no other. Without it all operations do nothing.</summary>
public sealed partial class UpdaterUI : VeltBehaviour
{
    static UpdaterUI? instance_;

    [SerializeField] Scenode? sliderRoot_;
    [SerializeField] Slider? slider_;
    [SerializeField] SdfText? sliderTipsInfo_;
    [SerializeField] SdfText? sliderDescInfo_;

    protected override void Awake() => instance_ = this;

    protected override void Update() => moveProgress();

    protected override void OnDestroy()
    {
        if (instance_ == this)
            instance_ = null;
    }
}
