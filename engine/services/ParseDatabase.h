#pragma once

#include "engine/services/CloudDatabase.h"
#include "engine/services/CurlHttp.h"

// The cloud on a Parse Server, over its REST interface. The device signs in by itself, without a name. A document that
// is added without an id gets that of the device's account.
class ParseDatabase : public CloudDatabase {
public:
    // `address` ends in the server's mount path. `device` stands for a password: DrawId gives a new one.
    ParseDatabase(std::string address, std::string device);
    static std::string DrawId();

    void Open(const std::string& environment, int timeOutInMs) override;
    Task<CloudReply> Get(std::string collection, std::string id) override;
    Task<CloudReply> Add(std::string collection, Value document) override;
    Task<CloudReply> Replace(std::string collection, std::string id, Value document) override;
    Task<CloudReply> Update(std::string collection, std::string id, Value fields) override;
    Task<CloudReply> Find(CloudQuery query) override;
    Task<CloudReply> Count(CloudQuery query) override;
    // The same call after one that got no answer counts as the same attempt, so that the server can repeat its answer;
    // also after a restart.
    Task<CloudReply> Call(std::string function, Value parameters) override;
    Task<void> RefreshToken() override;
    std::string Account() const override { return account; }

    // Any request, signed in. Its result is the server's whole answer.
    Task<CloudReply> Request(std::string method, std::string path, Value body, std::string attempt = {});

private:
    Task<CloudReply> Send(std::string method, std::string path, Value body, std::string attempt);
    Task<void> SignIn();   // unless it is
    Task<void> AskForToken();

    CurlHttp http;
    std::string address, device, application;
    double timeOut = 10;   // seconds
    std::string token, account;
    // Of the last try to sign in. `signingIn` lives as long as a routine is at it.
    std::weak_ptr<bool> signingIn;
    std::shared_ptr<std::exception_ptr> failure;
};
