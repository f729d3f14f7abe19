using VeltEngine;

namespace Cutscene;

/// <summary>Where something stood before the clips of its track moved it. The next viewing begins there again.</summary>
sealed class StartPlace
{
    Transform? moved;
    Vector3 position;
    Quaternion rotation;

    /// <summary>Only the first clip finds it as it was.</summary>
    public void Remember(Transform place)
    {
        if (moved is null)
            (moved, position, rotation) = (place, place.LocalPosition, place.LocalRotation);
    }

    public void PutBack()
    {
        if (moved is { } place && place)
            (place.LocalPosition, place.LocalRotation) = (position, rotation);
        moved = null;
    }
}
