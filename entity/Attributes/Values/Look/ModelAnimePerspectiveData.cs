/*
 * Groups a switch and three numbers, which the constructor stores as given, in one plain value.
 */
namespace Orvex.ZGame;

/// <summary>Flattens a model as drawings do.</summary>
public struct ModelAnimePerspectiveData(bool isOpen, float distance, float focal, float size)
{
    public bool IsOpen = isOpen;
    public float AnimePerspective_Distance = distance;
    public float AnimePerspective_Focal = focal;
    public float AnimePerspective_Size = size;
}
