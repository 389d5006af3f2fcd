/*
 * Each connection runs through serve() on its own thread: it completes the handshake, decrypts the
 * request up to the end of its head, passes it to the plain port and encrypts the answer on the
 * way back. The context, key and certificate are made once and shared by all connections. Clients
 * reach the front through address(), and can be given certificate() to trust.
 */
#pragma once

#include "support/TcpServer.h"

#include <csignal>
#include <memory>
#include <openssl/ssl.h>
#include <openssl/x509v3.h>

// Speaks TLS in front of a plain server on the loopback address, with a certificate that it has signed itself. Each
// connection serves one request.
class TlsFront {
public:
    explicit TlsFront(int plainPort) : plainPort_(plainPort)
    {
        SSL_CTX_use_certificate(context_.get(), certificate_.get());
        SSL_CTX_use_PrivateKey(context_.get(), key_.get());
    }

    int port() const { return server_.port(); }
    std::string address(std::string_view target = "/") const
    {
        return "https://127.0.0.1:" + std::to_string(port()) + std::string(target);
    }
    // The front keeps ownership, so the pointer is valid only as long as the front lives.
    X509* certificate() const { return certificate_.get(); }

private:
    X509* sign() const
    {
        X509* certificate = X509_new();
        // Versions count from 0, so 2 stands for X.509 v3, the first with extensions.
        X509_set_version(certificate, 2);
        X509_gmtime_adj(X509_getm_notBefore(certificate), -3600);
        X509_gmtime_adj(X509_getm_notAfter(certificate), 3600);
        X509_NAME* name = X509_get_subject_name(certificate);
        const auto label = "test " + std::to_string(plainPort_);
        X509_NAME_add_entry_by_txt(name, "CN", MBSTRING_ASC, reinterpret_cast<const uint8_t*>(label.c_str()), -1, -1,
                                   0);
        // Subject and issuer are the same, as the certificate vouches for itself.
        X509_set_issuer_name(certificate, name);
        // Clients connect by IP address, so they look for it here and not in the common name.
        X509_EXTENSION* host = X509V3_EXT_conf_nid(nullptr, nullptr, NID_subject_alt_name, "IP:127.0.0.1");
        X509_add_ext(certificate, host, -1);
        // X509_add_ext has stored a copy, so this one must be freed.
        X509_EXTENSION_free(host);
        X509_set_pubkey(certificate, key_.get());
        // Comes last, because the signature covers all the fields set above.
        X509_sign(certificate, key_.get(), EVP_sha256());
        return certificate;
    }

    void serve(TcpServer::Peer& peer)
    {
        // Writing to a client that has already left raises SIGPIPE, which is blocked for this thread only.
        sigset_t brokenPipe;
        sigemptyset(&brokenPipe);
        sigaddset(&brokenPipe, SIGPIPE);
        pthread_sigmask(SIG_BLOCK, &brokenPipe, nullptr);

        const std::unique_ptr<SSL, void (*)(SSL*)> tls(SSL_new(context_.get()), SSL_free);
        // The SSL object only borrows the socket; TcpServer closes it after serve() returns.
        SSL_set_fd(tls.get(), peer.socket());
        if (SSL_accept(tls.get()) != 1) return;
        std::string request;
        char part[4096];
        // The body of a short form arrives together with the head.
        while (request.find("\r\n\r\n") == std::string::npos) {
            const int got = SSL_read(tls.get(), part, sizeof part);
            if (got <= 0) return;
            request.append(part, static_cast<size_t>(got));
        }

        const int plain = socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0);
        sockaddr_in address{};
        address.sin_family = AF_INET;
        address.sin_port = htons(static_cast<uint16_t>(plainPort_));
        address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        if (connect(plain, reinterpret_cast<sockaddr*>(&address), sizeof address) != 0) return;
        TcpServer::Peer behind(plain);
        behind.send(request);
        // No answer reaches this size, so the call returns when the plain server closes the
        // connection.
        const std::string answer = behind.receive(SIZE_MAX);
        close(plain);
        SSL_write(tls.get(), answer.data(), static_cast<int>(answer.size()));
        SSL_shutdown(tls.get());
    }

    int plainPort_;
    std::unique_ptr<SSL_CTX, void (*)(SSL_CTX*)> context_{SSL_CTX_new(TLS_server_method()), SSL_CTX_free};
    std::unique_ptr<EVP_PKEY, void (*)(EVP_PKEY*)> key_{EVP_EC_gen("P-256"), EVP_PKEY_free};
    // sign() needs plainPort_ and key_, so both must be declared above.
    std::unique_ptr<X509, void (*)(X509*)> certificate_{sign(), X509_free};
    // Stays last: it is destroyed first, and joins its threads while the context still exists.
    TcpServer server_{[this](TcpServer::Peer& peer) { serve(peer); }};
};
