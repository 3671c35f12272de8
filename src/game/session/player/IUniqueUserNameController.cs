/*
 * Declares the check of a typed nickname and the call that sends it; the two are separate, as
 * sending does not check.
 */
using System.Diagnostics.CodeAnalysis;
using Game.Backend;

namespace Game.Session;

/// <summary>The rules for nicknames.</summary>
public interface IUniqueUserNameController
{
    Task<Response<UniqueUsernameModel>> SetNewUserName(string username, CancellationToken token);

    bool ValidateUsername(string? username, [NotNullWhen(false)] out string? errorMessage, out UsernameErrorType errorType);
}
