namespace VeltEngine;

/// <summary>One draw of a filtered list: a part of a mesh with one pass, or a whole canvas.</summary>
/// <param name="Renderer">Whose mesh it is; null for an instance of a source.</param>
/// <param name="Place">Number of the instance that gives the place, or of the crowd.</param>
/// <param name="IsMirrored">Its front faces turn the other way.</param>
/// <param name="IsCrowd">It is many in one already.</param>
/// <param name="Look">The same for materials with which things can be drawn in one go.</param>
readonly record struct DrawItem(Mesh? Mesh, int Part, Material? Material, int Pass, Renderer? Renderer, int Place, bool IsMirrored, Canvas? Canvas = null, bool IsCrowd = false, int Look = 0)
{
    /// <summary>Both are drawn alike but for their places.</summary>
    public bool Merges(in DrawItem other) =>
        ReferenceEquals(Mesh, other.Mesh) && Look == other.Look && Part == other.Part && Pass == other.Pass && IsMirrored == other.IsMirrored
        && CanMerge && other.CanMerge;

    bool CanMerge => Canvas is null && !IsCrowd && (Renderer is null || Renderer.SharesVertices && Renderer.ValuesOf(Part) is null);
}
