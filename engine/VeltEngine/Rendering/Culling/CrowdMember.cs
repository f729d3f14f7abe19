namespace VeltEngine;

/// <param name="Bones">the first of its <see cref="SkinMatrices"/></param>
readonly record struct CrowdMember(Bounds Bounds, int Bones, Material Material);
