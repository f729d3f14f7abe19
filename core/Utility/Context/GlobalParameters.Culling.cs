/*
 * Lets readers wait for the culling jobs, with a separate handle for frustum culling.
 */
using VeltEngine;

namespace Orvex.Core;

partial class GlobalParameters
{
    public static readonly JobHandle EmptyHandle;

    /// <summary>The jobs that write what culling shares. Readers complete them first.</summary>
    public static JobHandle CullingDependency, FrustumCullingDependency;

    public static void CompleteCullingDependency() => Complete(ref CullingDependency);

    public static void CompleteFrustumCullingDependency() => Complete(ref FrustumCullingDependency);

    static void Complete(ref JobHandle job)
    {
        if (job.Equals(EmptyHandle))
            return;
        job.Complete();
        // Clears the caller's field through the ref, so further calls return at once until another
        // job is stored.
        job = EmptyHandle;
    }
}
