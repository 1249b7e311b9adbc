# A module is a folder of src/ built as one static library. It links to the modules before it, so that the order of
# the list is also the order in which they may call each other; tools/check_modules.py holds includes to the same.
macro(lumora_modules)
    set(LUMORA_MODULES ${ARGN})
endmacro()

# The libraries of all modules that have sources by now, in order.
function(lumora_build_modules)
    file(GLOB_RECURSE files CONFIGURE_DEPENDS *.h *.cpp)
    add_custom_command(OUTPUT modules_in_order
        COMMAND ${LUMORA_PYTHON} ${CMAKE_SOURCE_DIR}/tools/check_modules.py ${CMAKE_CURRENT_SOURCE_DIR} ${LUMORA_MODULES}
        COMMAND ${CMAKE_COMMAND} -E touch modules_in_order
        DEPENDS ${CMAKE_SOURCE_DIR}/tools/check_modules.py ${files} VERBATIM)
    add_custom_target(check_modules DEPENDS modules_in_order)
    add_dependencies(lumora_base check_modules)  # and so does every module

    set(before)
    foreach(module IN LISTS LUMORA_MODULES)
        file(GLOB_RECURSE sources CONFIGURE_DEPENDS ${module}/*.cpp)
        if(sources)
            add_library(${module} STATIC ${sources})
            target_include_directories(${module} PUBLIC ${CMAKE_SOURCE_DIR}/src)
            target_link_libraries(${module} PUBLIC lumora_base ${before})
            target_precompile_headers(${module} REUSE_FROM lumora_base)
            list(PREPEND before ${module})
        endif()
    endforeach()
    set(LUMORA_BUILT_MODULES ${before} PARENT_SCOPE)
endfunction()
