/*
 * Lets managed code await a GStreamer promise. The native change callback finds Take by its
 * number, and Take reads the reply and completes Result with a value or an exception.
 */
using System.Runtime.InteropServices;
using static Media.Native;

namespace Media;

/// <summary>A GStreamer promise as a task.</summary>
sealed unsafe class Promise<T> : IDisposable
{
    const int Replied = 2;

    /// <summary>
    /// Continuations run elsewhere, so they don't hold up the GStreamer thread that completes the
    /// task.
    /// </summary>
    readonly TaskCompletionSource<T> result = new(TaskCreationOptions.RunContinuationsAsynchronously);
    readonly nint id;

    /// <param name="read">Reads the reply, a structure that is gone afterwards.</param>
    public Promise(Func<nint, T> read)
    {
        id = Callbacks.Add(new Action<nint>(promise => Take(promise, read)));
        Pointer = gst_promise_new_with_change_func(&Promise.OnChange, id, 0);
    }

    public nint Pointer { get; }

    public Task<T> Result => result.Task;

    public void Dispose() => Callbacks.Remove(id);

    void Take(nint promise, Func<nint, T> read)
    {
        // Every failure goes into the task, as an exception must not escape into native code.
        try
        {
            if (gst_promise_wait(promise) != Replied)
                throw new OperationCanceledException("GStreamer did not reply");
            var reply = gst_promise_get_reply(promise);
            var error = reply == 0 ? null : gst_structure_get_value(reply, "error");
            if (error is not null)
                throw new InvalidOperationException(GObject.ErrorText(g_value_get_boxed(error)));
            result.TrySetResult(read(reply));
        }
        catch (Exception e)
        {
            result.TrySetException(e);
        }
    }
}

/// <summary>
/// Stands apart because a method with UnmanagedCallersOnly can't be in a generic type.
/// </summary>
static class Promise
{
    [UnmanagedCallersOnly]
    public static void OnChange(nint promise, nint id)
    {
        Callbacks.Run<Action<nint>>(id, take => take(promise));
        gst_mini_object_unref(promise);
    }
}
