namespace VeltEngine.Camrig;

public delegate bool CamrigRaycast(Vector3 origin, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit);

public delegate bool CamrigSphereCast(Vector3 origin, float radius, Vector3 direction, float distance, int layerMask, string ignoreTag, out CamrigHit hit);

/// <summary>What stands in a camera's way. The program's physics sets it.</summary>
public static class CamrigPhysics
{
    public static CamrigRaycast? Raycast { get; set; }
    public static CamrigSphereCast? SphereCast { get; set; }
}
