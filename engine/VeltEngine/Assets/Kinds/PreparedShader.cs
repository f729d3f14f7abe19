/*
 * Gives the UTF-8 source to ShaderLibrary on creation, under its address.
 */
using System.Text;

namespace VeltEngine;

sealed class PreparedShader(byte[] content, string address) : PreparedAsset
{
    public override VeltObject Create() => ShaderLibrary.Add(address + ".shader", Encoding.UTF8.GetString(content));
}
