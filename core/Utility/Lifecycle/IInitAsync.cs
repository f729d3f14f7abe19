using VeltEngine;

namespace DAraz.Interface;

/// <summary>A manager that takes part in the start of the client, where one initializer runs a frame.</summary>
public interface IInitAsync
{
    VeltTask InitAsync();
}
