/*
 * Parses the UTF-8 source on construction, which leaves Create only the wrapping.
 */
using System.Text;

namespace VeltEngine;

sealed class PreparedComputeShader(byte[] content, string address) : PreparedAsset
{
    readonly ShaderSource source = ShaderReader.Read(address + ".shader", Encoding.UTF8.GetString(content));

    public override VeltObject Create() => new ComputeShader(source);
}
