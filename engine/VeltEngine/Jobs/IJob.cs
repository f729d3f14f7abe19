/*
 * Work done by one Execute call, which Jobs makes on the calling thread.
 */
namespace VeltEngine;

public interface IJob
{
    void Execute();
}
