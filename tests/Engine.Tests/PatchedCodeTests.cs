/*
 * Loads assemblies by name through PatchedCode, before and after one of them is patched, and
 * compares identities to see which copy is used.
 */
using System.Runtime.Loader;
using VeltEngine;

namespace Engine.Tests;

public sealed class PatchedCodeTests
{
    [Fact]
    public void Parts_that_use_a_patched_one_are_bound_to_it_and_others_stay_as_they_are()
    {
        var code = new PatchedCode();
        Assert.Same(typeof(Tiderun.EventFactory).Assembly, code.LoadPart("Tiderun"));

        // The patch has the same bytes as the loaded assembly, so only reference identity can tell
        // the two apart.
        var patched = code.Patch(File.ReadAllBytes(typeof(Tiderun.EventFactory).Assembly.Location));
        var user = code.LoadPart("Tiderun.Container");
        Assert.Same(patched, code.LoadPart("Tiderun"));
        // The return type comes from Tiderun, so its assembly shows which copy the user was bound
        // to.
        Assert.Same(patched, user.GetType("Tiderun.Container.ContainerBuilderExtensions")!.GetMethod("InstallTiderun")!.ReturnType.Assembly);
        Assert.Same(AssemblyLoadContext.Default, AssemblyLoadContext.GetLoadContext(code.LoadPart("VeltEngine.Container")));
    }
}
