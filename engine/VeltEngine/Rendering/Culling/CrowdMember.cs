namespace VeltEngine;

/// <param name="Box">number of its bounds: parts of a body share them</param>
/// <param name="Bones">the first of its <see cref="SkinMatrices"/></param>
readonly record struct CrowdMember(int Box, int Bones, Vector3 Center, Material Material);
