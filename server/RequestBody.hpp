// What clients send, as a described record, and why the server refuses it.
#pragma once

#include "engine/base/Json.hpp"

#include <stdexcept>

// The codes that clients of the protocol know.
enum class ErrorCode
{
    InvalidArgument = 3,
    NotFound = 5,
    AlreadyExists = 6,
    PermissionDenied = 7,
    Internal = 13,
    Unauthenticated = 16
};

// Thrown by whoever finds the reason, turned into an answer in one place.
struct RequestError : std::runtime_error
{
    RequestError(ErrorCode code, const std::string& message) : std::runtime_error(message), code(code) {}

    ErrorCode code;
};

// Members that the record does not know are ignored.
template <class T>
T ReadBody(std::string_view body)
{
    T record;
    Problems problems;
    if (!FromJson(body.empty() ? "{}" : body, record, problems))
        throw RequestError{ErrorCode::InvalidArgument, "Invalid request: " + problems.begin()->text};
    return record;
}

// A text as JSON writes it, to put answers together.
inline std::string Quoted(const std::string& text)
{
    return ToJson(text, Dialect::Record);
}
